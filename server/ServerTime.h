#pragma once
#include "engine/scene/Clock.h"

#include <cstdint>

// Dates as the server keeps them.
namespace ServerTime {

// Seconds since 1970.
inline std::int64_t Seconds() {
    return std::chrono::duration_cast<std::chrono::seconds>(Clock::UtcNow().time_since_epoch()).count();
}
inline std::int64_t Day() {
    return std::chrono::duration_cast<std::chrono::days>(Clock::UtcNow().time_since_epoch()).count();
}

constexpr std::int64_t secondsOfDay = 24 * 60 * 60;

// The same by the clocks of New York, where midnight ends the day of the leaderboards.
std::int64_t SecondsInNewYork();

}

// Tells how long something has taken, whatever becomes of the date: one that is set back takes no time away.
// It begins with the present date, so that it goes on where the last run of the server has ended.
class RunningClock {
public:
    std::int64_t Seconds();

private:
    Clock::Utc date = Clock::UtcNow();
    double realTime = Clock::RealTime();
    Clock::Utc moment = date;
};

/*
 * Reads the time of day in New York, and adds up time that has passed by two clocks.
 */
#include "server/ServerTime.h"

#include <algorithm>
#include <date/tz.h>
#include <utility>

std::int64_t ServerTime::SecondsInNewYork() {
    static const date::time_zone* const zone = date::locate_zone("America/New_York");
    return Seconds() + zone->get_info(Clock::UtcNow()).offset.count();
}

std::int64_t RunningClock::Seconds() {
    const Clock::Utc dateNow = Clock::UtcNow();
    const Clock::Ticks byDate = dateNow - std::exchange(date, dateNow);
    const std::chrono::duration<double> byRealTime(Clock::RealTime() -
                                                   std::exchange(realTime, Clock::RealTime()));
    // The larger step counts: if the date is set back an hour while 5 seconds pass, moment goes on
    // by 5 seconds.
    moment += std::max(byDate, std::chrono::round<Clock::Ticks>(byRealTime));
    return std::chrono::floor<std::chrono::seconds>(moment).time_since_epoch().count();
}

/*
 * Adds half of a match's experience on top between 10 and 22 o'clock UTC, and describes these
 * hours for games from the same two constants.
 */
#include "server/BonusHours.h"

#include "server/ServerTime.h"

#include <fmt/format.h>

namespace {

constexpr int begin = 10; // o'clock, UTC
constexpr int end = 22;
constexpr std::string_view moreExperience = "0"; // as games number the kinds of bonus

std::string TodayAt(int hour) {
    const std::chrono::year_month_day day = std::chrono::floor<std::chrono::days>(Clock::UtcNow());
    return fmt::format("{:04}-{:02}-{:02}T{:02}:00:00+00:00", static_cast<int>(day.year()),
                       static_cast<unsigned>(day.month()), static_cast<unsigned>(day.day()), hour);
}

}

Json BonusHours::Describe() {
    return Json::Object()
        .Add("type", moreExperience)
        .Add("startAt", TodayAt(begin))
        .Add("endAt", TodayAt(end));
}

int BonusHours::BonusFor(int xp) {
    // The end hour is already outside: 101 xp bring 50 more while the hour is 21, and none once it
    // is 22.
    const std::int64_t hour = ServerTime::Seconds() % ServerTime::secondsOfDay / (60 * 60);
    return hour >= begin && hour < end ? xp / 2 : 0;
}

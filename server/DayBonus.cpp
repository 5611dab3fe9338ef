/*
 * Gives each day of the week, by UTC date, one kind of bonus and works out what it adds to
 * experience, wins or claims. Describe tells games the kind and hours of today. The functions that
 * return an amount look up the day themselves and give 0 if it has another kind, so their result
 * can simply be added.
 */
#include "server/DayBonus.h"

#include "server/ServerTime.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

// As games number them.
enum class Kind : std::uint8_t { Experience = 0, Videos = 2, MiniGames = 3, Wins = 4 };

// From Sunday on.
constexpr Kind week[] = {Kind::Experience, Kind::Wins,      Kind::Videos,    Kind::Experience,
                         Kind::Wins,       Kind::MiniGames, Kind::Experience};
constexpr std::string_view miniGames[] = {"spinwheel", "hilo", "scratcher"};

std::chrono::sys_days Date() {
    return std::chrono::floor<std::chrono::days>(Clock::UtcNow());
}

Kind Today() {
    // c_encoding counts from Sunday as 0 to Saturday as 6, which fits the order of the table:
    // Wednesday is 3 and brings experience.
    return week[std::chrono::weekday(Date()).c_encoding()];
}

std::string TodayAt(std::string_view time) {
    const std::chrono::year_month_day day = Date();
    return fmt::format("{:04}-{:02}-{:02}T{}+00:00", static_cast<int>(day.year()),
                       static_cast<unsigned>(day.month()), static_cast<unsigned>(day.day()), time);
}

}

std::string DayBonus::Type() {
    return std::to_string(static_cast<int>(Today()));
}

Json DayBonus::Describe() {
    return Json::Object()
        .Add("type", Type())
        .Add("startAt", TodayAt("00:00:00"))
        .Add("endAt", TodayAt("23:59:59"));
}

int DayBonus::ForExperience(int xp) {
    return Today() == Kind::Experience ? xp : 0;
}

int DayBonus::ForWin(int prize) {
    constexpr int most = 1'200; // else two players could make chips by playing each other
    // A fifth of the prize, up to the limit: 5'000 brings 1'000, while 10'000 would bring 2'000
    // and is cut to 1'200.
    return Today() == Kind::Wins ? std::min(prize / 5, most) : 0;
}

std::int64_t DayBonus::ForClaim(std::string_view reason, std::int64_t chips) {
    // A loss gets nothing on top, else the bonus would make it larger.
    if (chips <= 0) return 0;
    if (Today() == Kind::Videos && reason == "ad") return chips;
    const bool isMiniGame = std::ranges::find(miniGames, reason) != std::end(miniGames);
    return Today() == Kind::MiniGames && isMiniGame ? chips / 2 : 0;
}

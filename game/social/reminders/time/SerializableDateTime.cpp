/*
 * Takes a moment apart into a calendar day, a time of day and a kind, and puts it together again
 * as local time. Fractions of a second are lost on the way.
 */
#include "game/social/reminders/time/SerializableDateTime.h"

#include "game/social/reminders/time/SerializableTimeSpan.h"

using namespace std::chrono;

namespace Serializable {

void SerializableDateTime::SetDateTime(Clock::Local value) {
    Set(value.time_since_epoch(), DateTimeKind::Local);
}

void SerializableDateTime::SetDateTime(Clock::Utc value) {
    Set(value.time_since_epoch(), DateTimeKind::Utc);
}

void SerializableDateTime::Set(Clock::Ticks sinceEpoch, DateTimeKind newKind) {
    // Rounds down, not towards zero, so the rest is never negative. One second before the epoch
    // becomes 31 December 1969, 23:59:59.
    const auto midnight = floor<days>(sinceEpoch);
    const year_month_day day{sys_days(midnight)};
    kind = newKind;
    date.SetDay(static_cast<int>(static_cast<unsigned>(day.day())));
    date.SetMonth(static_cast<int>(static_cast<unsigned>(day.month())));
    date.SetYear(static_cast<int>(day.year()));
    time = SerializableTimeSpan(sinceEpoch - midnight).Time();
}

std::optional<Clock::Local> SerializableDateTime::DateTime() const {
    constexpr int lastYear = 9999;
    const year_month_day day(year(date.Year()), month(static_cast<unsigned>(date.Month())),
                             std::chrono::day(static_cast<unsigned>(date.Day())));
    // The limits on day and month still allow days such as 31 April. A date never set is all zeros
    // and ends here too, from where a calendar trigger falls back to a minute from now.
    if (!day.ok() || date.Year() < 1 || date.Year() > lastYear) return std::nullopt;
    const Clock::Ticks sinceEpoch = sys_days(day).time_since_epoch() + hours(time.Hours()) +
                                    minutes(time.Minutes()) + seconds(time.Seconds());
    // Unspecified counts as local; only Utc is converted.
    return kind == DateTimeKind::Utc ? Clock::ToLocal(Clock::Utc(sinceEpoch)) : Clock::Local(sinceEpoch);
}

}

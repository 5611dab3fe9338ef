/*
 * Splits a span into whole days and a time of day, and adds them up again. Anything below a second
 * is dropped.
 */
#include "game/social/reminders/time/SerializableTimeSpan.h"

using namespace std::chrono;

Clock::Ticks SerializableTimeSpan::Span() const {
    return std::chrono::days(days) + hours(time.Hours()) + minutes(time.Minutes()) + seconds(time.Seconds());
}

void SerializableTimeSpan::SetSpan(Clock::Ticks span) {
    const auto wholeDays = duration_cast<std::chrono::days>(span);
    const auto rest = static_cast<int>(duration_cast<seconds>(span - wholeDays).count());
    days = static_cast<int>(wholeDays.count());
    // For 93784 seconds, one day leaves 7384, which makes 2 hours, 3 minutes and 4 seconds.
    time = SerializableDayTime(rest / 3600, rest / 60 % 60, rest % 60);
}

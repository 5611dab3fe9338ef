/*
 * Prints and reads times by one pattern. The system time types merely carry the ticks; no zone is
 * converted.
 */
#include "game/basics/SerializableDateTime.h"

#include <date/date.h>
#include <sstream>

namespace {

constexpr const char* pattern = "%F %T"; // 2026-03-14 15:09:26

}

bool ParseValue(std::string_view text, SerializableDateTime::Text& value) {
    std::istringstream stream{std::string(text)};
    date::sys_seconds time;
    stream >> date::parse(pattern, time);
    // Text that is no date still counts as read, with the present time as its value.
    value.time = stream ? Clock::Local(time.time_since_epoch()) : Clock::LocalNow();
    return true;
}

std::string PrintValue(const SerializableDateTime::Text& value) {
    const date::sys_time<Clock::Ticks> time(value.time.time_since_epoch());
    // Without this, %T would print fractions of a second too.
    return date::format(pattern, date::floor<std::chrono::seconds>(time));
}

/*
 * Works out how long a daily span of hours still lasts, and prints it as text.
 */
#include "game/data/LiveOpsData.h"

#include "engine/scene/EnumNames.h"

#include <date/date.h>
#include <fmt/format.h>

// Takes the time since midnight off the end; the start plays no part. With an end at 20:00 it
// gives 1:30 at 18:30 and minus 1:00 at 21:00.
Clock::Ticks LiveOpsData::Timer() const {
    const Clock::Utc now = Clock::UtcNow();
    return endAt - (now - std::chrono::floor<std::chrono::days>(now));
}

void LiveOpsData::SetValues(Clock::Ticks newStartAt, Clock::Ticks newEndAt, Type newType) {
    startAt = newStartAt;
    endAt = newEndAt;
    type = newType;
}

void LiveOpsData::Reset() {
    *this = {};
}

std::string LiveOpsData::ToString() const {
    const auto print = [](Clock::Ticks time) {
        // Cut to whole seconds, or %T would print fractions too.
        return date::format("%T", std::chrono::floor<std::chrono::seconds>(time));
    };
    return fmt::format("Type: {}, startAt: {}, endAt: {}", EnumNames<Type>::Of(type), print(startAt),
                       print(endAt));
}

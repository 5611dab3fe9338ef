#pragma once
#include "engine/scene/Clock.h"
#include "game/social/reminders/time/SerializableDate.h"
#include "game/social/reminders/time/SerializableDayTime.h"

#include <cstdint>
#include <optional>

namespace Serializable {

enum class DateTimeKind : std::uint8_t { Unspecified, Utc, Local };

// A moment as people write it, to the second, for settings. What the game keeps by itself is the text of the
// other SerializableDateTime.
class SerializableDateTime {
public:
    void SetDateTime(Clock::Local value);
    void SetDateTime(Clock::Utc value);
    // By the player's clock. None if there is no such day.
    std::optional<Clock::Local> DateTime() const;

    void Fields(FieldList& f) {
        f("kind", kind);
        f("date", date);
        f("time", time);
    }

private:
    void Set(Clock::Ticks sinceEpoch, DateTimeKind newKind);

    DateTimeKind kind = DateTimeKind::Unspecified;
    SerializableDate date;
    SerializableDayTime time;
};

}

#pragma once
#include "engine/scene/Clock.h"
#include "game/basics/SerializableNullable.h"
#include "game/social/reminders/time/SerializableDayTime.h"

// Some days, and a part of one, to the second. Of a span into the past only the whole days are kept.
class SerializableTimeSpan {
public:
    SerializableTimeSpan() = default;
    explicit SerializableTimeSpan(Clock::Ticks span) { SetSpan(span); }

    Clock::Ticks Span() const;
    void SetSpan(Clock::Ticks span);

    int Days() const { return days; }
    void SetDays(int value) { days = value; }
    const SerializableDayTime& Time() const { return time; }
    void SetTime(const SerializableDayTime& value) { time = value; }

    bool IsZero() const { return time.IsZero() && days == 0; }

    void Fields(FieldList& f) {
        f("time", time);
        f("days", days);
    }

private:
    SerializableDayTime time;
    int days = 0;
};

using NullableTimeSpan = SerializableNullable<SerializableTimeSpan>;

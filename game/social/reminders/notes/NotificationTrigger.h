#pragma once
#include "game/social/reminders/time/SerializableDateTime.h"
#include "game/social/reminders/time/SerializableTimeSpan.h"

#include <cstdint>

// When a note is due.
class NotificationTrigger {
public:
    enum class TriggerType : std::uint8_t {
        Calendar,        // at a moment
        TimeInterval,    // some time from now on
        ConcreteDayTime, // after some days, at a time of day
    };

    TriggerType Type() const { return type; }
    Clock::Ticks Interval() const { return interval.Span(); }

    void SetCalendarTrigger(Clock::Local triggerTime);
    void SetIntervalTrigger(Clock::Ticks newInterval);
    void SetConcreteDayTimeTrigger(Clock::Ticks daysTime);

    // By the player's clock. A minute from now on if nothing sensible was set.
    Clock::Local TriggerTime() const;

    void Fields(FieldList& f);

private:
    TriggerType type = TriggerType::Calendar;
    SerializableTimeSpan interval;
    Serializable::SerializableDateTime time;
    bool repeat = false;
};

/*
 * Remembers which kind of due time was set and works out the local moment from it. Two kinds share
 * the interval, so its meaning depends on the type.
 */
#include "game/social/reminders/notes/NotificationTrigger.h"

void NotificationTrigger::SetCalendarTrigger(Clock::Local triggerTime) {
    type = TriggerType::Calendar;
    time.SetDateTime(triggerTime);
}

void NotificationTrigger::SetIntervalTrigger(Clock::Ticks newInterval) {
    type = TriggerType::TimeInterval;
    interval.SetSpan(newInterval);
}

void NotificationTrigger::SetConcreteDayTimeTrigger(Clock::Ticks daysTime) {
    type = TriggerType::ConcreteDayTime;
    interval.SetSpan(daysTime);
}

Clock::Local NotificationTrigger::TriggerTime() const {
    const Clock::Local now = Clock::LocalNow();
    const Clock::Local soon = now + std::chrono::minutes(1);
    switch (type) {
    case TriggerType::Calendar: return time.DateTime().value_or(soon);
    // Both interval kinds count from the present call. With 2 days and 9 hours, asked on the 14th
    // at 18:30, this gives the 17th at 03:30; the next case starts at midnight and gives the 16th
    // at 09:00.
    case TriggerType::TimeInterval: return now + Interval();
    case TriggerType::ConcreteDayTime: return std::chrono::floor<std::chrono::days>(now) + Interval();
    }
    // Reached only if the type holds a number that no case names.
    return soon;
}

void NotificationTrigger::Fields(FieldList& f) {
    f("type", type);
    f("interval", interval);
    f("time", time);
    f("repeat", repeat);
}

/*
 * Holds hours, minutes and seconds, each with its own limits when set. Nothing carries over: 75
 * seconds become 59, not a minute and 15.
 */
#pragma once
#include "engine/scene/Fields.h"

#include <algorithm>

// A time of day. What is out of range becomes the nearest time.
class SerializableDayTime {
public:
    SerializableDayTime() = default;
    // Goes through the setters so that the limits hold here too; a negative part becomes 0.
    SerializableDayTime(int hours, int minutes, int seconds) {
        SetHours(hours);
        SetMinutes(minutes);
        SetSeconds(seconds);
    }

    int Hours() const { return hours; }
    int Minutes() const { return minutes; }
    int Seconds() const { return seconds; }
    void SetHours(int value) { hours = std::clamp(value, 0, 23); }
    void SetMinutes(int value) { minutes = std::clamp(value, 0, 59); }
    void SetSeconds(int value) { seconds = std::clamp(value, 0, 59); }

    bool IsZero() const { return seconds == 0 && minutes == 0 && hours == 0; }

    // Hands out the members themselves, so the setters and their limits play no part here.
    void Fields(FieldList& f) {
        f("seconds", seconds);
        f("minutes", minutes);
        f("hours", hours);
    }

private:
    int seconds = 0;
    int minutes = 0;
    int hours = 0;
};

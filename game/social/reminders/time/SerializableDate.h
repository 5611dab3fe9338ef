#pragma once
#include "engine/scene/Fields.h"

#include <algorithm>

// A day of some year. A day or month that is out of range becomes the nearest one.
class SerializableDate {
public:
    int Day() const { return day; }
    int Month() const { return month; }
    int Year() const { return year; }
    void SetDay(int value) { day = std::clamp(value, 1, 31); }
    void SetMonth(int value) { month = std::clamp(value, 1, 12); }
    void SetYear(int value) { year = value; }

    void Fields(FieldList& f) {
        f("day", day);
        f("month", month);
        f("year", year);
    }

private:
    int day = 0;
    int month = 0;
    int year = 0;
};

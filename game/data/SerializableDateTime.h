#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Fields.h"

#include <string>

// A date and time that is kept as text, to the second. The text does not tell the zone: whoever keeps a UTC
// time reads it as one.
class SerializableDateTime {
public:
    SerializableDateTime() = default;
    explicit SerializableDateTime(Clock::Local value) : value(value) {}
    explicit SerializableDateTime(Clock::Utc value) : value(value.time_since_epoch()) {}

    Clock::Local Value() const { return value; }
    Clock::Utc UtcValue() const { return Clock::Utc(value.time_since_epoch()); }
    std::string ToString() const;

    // A text that is no date becomes the present local time.
    void Fields(FieldList& f);

private:
    Clock::Local value;
};

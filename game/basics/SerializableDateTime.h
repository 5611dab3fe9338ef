#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Fields.h"

#include <string>
#include <string_view>

// A date and time that is kept as text, to the second. The text does not tell the zone: whoever keeps a UTC
// time reads it as one. What is no date becomes the present local time.
class SerializableDateTime {
public:
    SerializableDateTime() = default;
    explicit SerializableDateTime(Clock::Local value) : serializableValue{value} {}
    explicit SerializableDateTime(Clock::Utc value)
        : serializableValue{Clock::Local(value.time_since_epoch())} {}

    Clock::Local Value() const { return serializableValue.time; }
    Clock::Utc UtcValue() const { return Clock::Utc(Value().time_since_epoch()); }
    std::string ToString() const { return PrintValue(serializableValue); }

    void Fields(FieldList& f) { f("serializableValue", serializableValue); }

private:
    struct Text {
        Clock::Local time = Clock::LocalNow();
    };
    friend bool ParseValue(std::string_view text, Text& value);
    friend std::string PrintValue(const Text& value);

    Text serializableValue;
};

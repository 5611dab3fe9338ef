#pragma once
#include "engine/scene/Fields.h"

#include <optional>

// A value that may be missing, kept as a flag and the value.
template<class T>
class SerializableNullable {
public:
    bool HasValue() const { return hasValue; }
    std::optional<T> Value() const { return hasValue ? std::optional<T>(value) : std::nullopt; }
    void SetValue(const std::optional<T>& newValue) {
        hasValue = newValue.has_value();
        value = newValue.value_or(T{});
    }

    void Fields(FieldList& f) {
        f("hasValue", hasValue);
        f("value", value);
    }

private:
    bool hasValue = false;
    T value{};
};

#pragma once
#include "engine/scene/Fields.h"

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>

// One value of a configuration: a truth value, a whole number, a fraction or a text. It stands there as it is
// written, and reads as nothing (false, 0, "") when asked for another type.
class Value {
public:
    enum class Type : std::uint8_t { Bool, Long, Double, String };

    Value() = default;
    Value(std::same_as<bool> auto value) : type(Type::Bool), written(value ? "true" : "false") {}
    template<std::integral T>
        requires(!std::same_as<T, bool>)
    Value(T value) : type(Type::Long),
                     written(std::to_string(value)) {}
    Value(std::floating_point auto value) : type(Type::Double), written(PrintNumber(value)) {}
    Value(std::convertible_to<std::string_view> auto value) : written(std::string_view(value)) {}

    Type GetValueType() const { return type; }
    bool GetBool() const { return As<bool>(Type::Bool); }
    int GetInt() const { return static_cast<int>(GetLong()); }
    std::int64_t GetLong() const { return As<std::int64_t>(Type::Long); }
    double GetDouble() const { return As<double>(Type::Double); }
    std::string GetString() const { return As<std::string>(Type::String); }
    const std::string& ToString() const { return written; }

    // Takes over what is written there, unless it is no value of this one's type.
    bool Read(std::string_view text);

    void Fields(FieldList& f);

private:
    template<class T>
    T As(Type asked) const {
        T value{};
        if (type == asked) FieldTypeOf<T>().parse(&value, written);
        return value;
    }

    Type type = Type::String;
    std::string written;
};

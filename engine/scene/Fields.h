#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Ref.h"

#include <charconv>
#include <cstddef>
#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

// A component, a data asset or a plain record says once what it consists of, in the order of its declaration:
//
//     void BlockButton::Fields(FieldList& f) {
//         f("background", background);
//         f("seconds", seconds);
//         f.Action("Press", &BlockButton::Press);
//     }
//
// This one list serves templates, copies, data assets and JSON records. A field is a number, a text, a truth
// value, an enumeration, a value with a text form (ParseValue and PrintValue), a Ref to an object, a
// component or an asset, Actions, a record with Fields of its own, or a list of these.

class Asset;
class FieldList;

enum class FieldKind : std::uint8_t {
    Bool,
    Whole,
    Fraction,
    Text,
    Choice, // an enumeration: a name in templates, a number in JSON
    Value,  // anything with a text form: a colour, a vector, a curve
    Reference,
    Asset,
    Actions,
    Record,
    List,
};

// How values of one C++ type are read, written and copied. Only what the kind needs is set.
struct FieldType {
    FieldKind kind;
    void (*copy)(void* to, const void* from) = nullptr;

    // All but Reference, Actions, Record and List: false if the text is no such value.
    bool (*parse)(void* value, std::string_view text) = nullptr;
    std::string (*print)(const void* value) = nullptr;

    // Bool, Whole and Choice
    std::int64_t (*whole)(const void* value) = nullptr;
    void (*setWhole)(void* value, std::int64_t whole) = nullptr;
    // Fraction
    double (*fraction)(const void* value) = nullptr;
    void (*setFraction)(void* value, double fraction) = nullptr;
    // Reference: binding fails if the target has another class.
    Host* (*target)(const void* value) = nullptr;
    bool (*bind)(void* value, Host* target) = nullptr;
    // Record
    void (*fields)(void* record, FieldList& list) = nullptr;
    // List
    const FieldType* element = nullptr;
    std::size_t (*size)(const void* list) = nullptr;
    void (*resize)(void* list, std::size_t size) = nullptr;
    void* (*at)(void* list, std::size_t index) = nullptr;
};

struct Field {
    const char* name;
    void* value;
    const FieldType* type;
    bool isRepeated = false; // in XML: a list with an element of this name for each item
};

template<class T>
const FieldType& FieldTypeOf();

// Who wants to know the fields of something derives from this.
class FieldList {
public:
    virtual ~FieldList() = default;

    template<class T>
    void operator()(const char* name, T& value) {
        Add({name, &value, &FieldTypeOf<T>()});
    }
    // A list whose items are written one by one: <state name="Show"/><state name="Hide"/>
    template<class T>
    void Each(const char* name, std::vector<T>& list) {
        Add({name, &list, &FieldTypeOf<std::vector<T>>(), true});
    }
    template<class Owner, class... Args>
    void Action(const char* name, void (Owner::*operation)(Args...)) {
        AddAction(ActionMethod(name, operation));
    }

protected:
    virtual void Add(const Field& field) = 0;
    virtual void AddAction(const ActionMethod&) {}
};

// Numbers parted by spaces.
bool ParseNumbers(std::string_view text, float* numbers, int count);
std::string PrintNumbers(const float* numbers, int count);

// The shortest text that reads back as the same number.
std::string PrintNumber(float number);
std::string PrintNumber(double number);

inline bool ParseValue(std::string_view text, glm::vec2& value) {
    return ParseNumbers(text, &value.x, 2);
}
inline bool ParseValue(std::string_view text, glm::vec3& value) {
    return ParseNumbers(text, &value.x, 3);
}
inline bool ParseValue(std::string_view text, glm::vec4& value) {
    return ParseNumbers(text, &value.x, 4);
}
inline std::string PrintValue(const glm::vec2& value) {
    return PrintNumbers(&value.x, 2);
}
inline std::string PrintValue(const glm::vec3& value) {
    return PrintNumbers(&value.x, 3);
}
inline std::string PrintValue(const glm::vec4& value) {
    return PrintNumbers(&value.x, 4);
}

namespace detail {

template<class T>
struct IsList : std::false_type {};
template<class T>
struct IsList<std::vector<T>> : std::true_type {};

template<class T>
struct RefTarget {
    using Type = void;
};
template<class T>
struct RefTarget<Ref<T>> {
    using Type = T;
};

template<class T>
bool ParseNumber(void* value, std::string_view text) {
    T number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return false;
    *static_cast<T*>(value) = number;
    return true;
}

template<class T>
FieldType MakeFieldType() {
    FieldType type{};
    type.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };

    if constexpr (std::is_same_v<T, bool> || std::is_enum_v<T> || std::is_integral_v<T>) {
        type.whole = [](const void* value) {
            return static_cast<std::int64_t>(*static_cast<const T*>(value));
        };
        type.setWhole = [](void* value, std::int64_t whole) {
            *static_cast<T*>(value) = static_cast<T>(whole);
        };
    }

    if constexpr (std::is_same_v<T, bool>) {
        type.kind = FieldKind::Bool;
        type.parse = [](void* value, std::string_view text) {
            *static_cast<bool*>(value) = text == "true";
            return text == "true" || text == "false";
        };
        type.print = [](const void* value) {
            return std::string(*static_cast<const bool*>(value) ? "true" : "false");
        };
    } else if constexpr (std::is_enum_v<T>) {
        type.kind = FieldKind::Choice;
        type.parse = [](void* value, std::string_view text) {
            const std::optional<T> found = EnumNames<T>::Find(text);
            if (found) *static_cast<T*>(value) = *found;
            return found.has_value();
        };
        type.print = [](const void* value) {
            return std::string(EnumNames<T>::Of(*static_cast<const T*>(value)));
        };
    } else if constexpr (std::is_integral_v<T>) {
        type.kind = FieldKind::Whole;
        type.parse = &ParseNumber<T>;
        type.print = [](const void* value) { return std::to_string(*static_cast<const T*>(value)); };
    } else if constexpr (std::is_floating_point_v<T>) {
        type.kind = FieldKind::Fraction;
        type.parse = &ParseNumber<T>;
        type.print = [](const void* value) { return PrintNumber(*static_cast<const T*>(value)); };
        type.fraction = [](const void* value) { return static_cast<double>(*static_cast<const T*>(value)); };
        type.setFraction = [](void* value, double number) {
            *static_cast<T*>(value) = static_cast<T>(number);
        };
    } else if constexpr (std::is_same_v<T, std::string>) {
        type.kind = FieldKind::Text;
        type.parse = [](void* value, std::string_view text) {
            *static_cast<std::string*>(value) = text;
            return true;
        };
        type.print = [](const void* value) { return *static_cast<const std::string*>(value); };
    } else if constexpr (std::is_same_v<T, Actions>) {
        type.kind = FieldKind::Actions;
    } else if constexpr (!std::is_void_v<typename RefTarget<T>::Type>) {
        using Target = typename RefTarget<T>::Type;
        type.target = [](const void* value) {
            Target* target = static_cast<const T*>(value)->Get();
            return const_cast<Host*>(detail::AsHost(target));
        };
        if constexpr (std::is_base_of_v<Asset, Target>) {
            type.kind = FieldKind::Asset;
            type.parse = [](void* value, std::string_view path) {
                *static_cast<T*>(value) = path.empty() ? T() : T(Target::Load(path));
                const Target* target = static_cast<T*>(value)->Get();
                return path.empty() || (target && !target->IsStandIn());
            };
            type.print = [](const void* value) {
                Target* target = static_cast<const T*>(value)->Get();
                return target ? std::string(target->ResourcePath()) : std::string();
            };
        } else {
            type.kind = FieldKind::Reference;
            type.bind = [](void* value, Host* host) {
                Target* target = dynamic_cast<Target*>(host);
                *static_cast<T*>(value) = target;
                return target || !host;
            };
        }
    } else if constexpr (IsList<T>::value) {
        using Element = typename T::value_type;
        static_assert(!std::is_same_v<Element, bool>, "A list of truth values has no elements to refer to.");
        type.kind = FieldKind::List;
        type.element = &FieldTypeOf<Element>();
        type.size = [](const void* list) { return static_cast<const T*>(list)->size(); };
        type.resize = [](void* list, std::size_t size) { static_cast<T*>(list)->resize(size); };
        type.at = [](void* list, std::size_t index) -> void* { return &static_cast<T*>(list)->at(index); };
    } else if constexpr (requires(T& record, FieldList& list) { record.Fields(list); }) {
        type.kind = FieldKind::Record;
        type.fields = [](void* record, FieldList& list) { static_cast<T*>(record)->Fields(list); };
    } else {
        type.kind = requires { typename T::AssetClass; } ? FieldKind::Asset : FieldKind::Value;
        type.parse = [](void* value, std::string_view text) {
            return ParseValue(text, *static_cast<T*>(value));
        };
        type.print = [](const void* value) { return PrintValue(*static_cast<const T*>(value)); };
    }
    return type;
}

}

template<class T>
const FieldType& FieldTypeOf() {
    static const FieldType type = detail::MakeFieldType<T>();
    return type;
}

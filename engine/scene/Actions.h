#pragma once
#include "engine/scene/EnumNames.h"
#include "engine/scene/Ref.h"

#include <array>
#include <cstddef>
#include <cstring>
#include <optional>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

// What an event hands to an action, if it takes it: a toggle's state, a slider's number, a field's text. In
// templates it is always a text.
using ActionValue = std::variant<std::monostate, bool, double, std::string>;

// An operation of a component that templates can name: f.Action("Press", &BlockButton::Press).
// It takes nothing, or one value: a truth value, a number, a text, or an enumeration's name.
class ActionMethod {
public:
    ActionMethod() = default;
    template<class Owner, class... Args>
    ActionMethod(const char* name, void (Owner::*operation)(Args...)) : name(name) {
        static_assert(sizeof...(Args) <= 1, "An action takes nothing, or one value.");
        static_assert(sizeof(operation) <= sizeof(bytes));
        std::memcpy(bytes.data(), &operation, sizeof(operation));
        call = [](const ActionMethod& self, Host& target, const ActionValue& value) {
            void (Owner::*operation)(Args...);
            std::memcpy(&operation, self.bytes.data(), sizeof(operation));
            (static_cast<Owner&>(target).*
             operation)(Convert<std::remove_cvref_t<Args>>(value).value_or(std::remove_cvref_t<Args>{})...);
        };
        takes = [](const ActionValue& value) {
            return sizeof...(Args) == 1 && (Convert<std::remove_cvref_t<Args>>(value).has_value() && ...);
        };
    }

    void operator()(Host& target, const ActionValue& value) const { call(*this, target, value); }
    bool Takes(const ActionValue& value) const { return takes(value); }

    const char* name = "";

private:
    static std::optional<double> NumberOf(const ActionValue& value);
    static std::optional<std::string> TextOf(const ActionValue& value);

    template<class T>
    static std::optional<T> Convert(const ActionValue& value) {
        if constexpr (std::is_same_v<T, std::string>) {
            return TextOf(value);
        } else {
            const std::optional<double> number = NumberOf(value);
            if (number) return static_cast<T>(*number);
            if constexpr (std::is_enum_v<T>) return EnumNames<T>::Find(TextOf(value).value_or(""));
            return std::nullopt;
        }
    }

    std::array<std::byte, 2 * sizeof(void*)> bytes{};
    void (*call)(const ActionMethod& self, Host& target, const ActionValue& value) = nullptr;
    bool (*takes)(const ActionValue& value) = nullptr;
};

// Actions wired in a template: <Button click="#block.Press"/>, several parted by spaces, each with a value of
// its own if it has one: "#menu.Open(Store)".
class Actions {
public:
    struct Call {
        Ref<Host> target;
        ActionMethod method;
        ActionValue ownValue;
    };

    void Run(const ActionValue& value = {}) const {
        for (std::size_t i = 0; i < calls.size(); ++i) {
            const Call call = calls[i]; // an action may change what is wired
            if (call.target) call.method(*call.target, call.ownValue.index() ? call.ownValue : value);
        }
    }
    bool IsEmpty() const { return calls.empty(); }

    std::vector<Call> calls;
};

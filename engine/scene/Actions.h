#pragma once
#include "engine/scene/Ref.h"

#include <array>
#include <cstddef>
#include <cstring>
#include <string>
#include <type_traits>
#include <variant>
#include <vector>

// What an event hands to an action, if it takes it: a toggle's state, a slider's number, a field's text.
using ActionValue = std::variant<std::monostate, bool, double, std::string>;

// An operation of a component that templates can name: f.Action("Press", &BlockButton::Press).
// It takes nothing, or one value.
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
            (static_cast<Owner&>(target).*operation)(As<std::remove_cvref_t<Args>>(value)...);
        };
    }

    void operator()(Host& target, const ActionValue& value) const { call(*this, target, value); }

    const char* name = "";

private:
    template<class T>
    static T As(const ActionValue& value) {
        if constexpr (std::is_same_v<T, std::string>) {
            const std::string* text = std::get_if<std::string>(&value);
            return text ? *text : std::string();
        } else {
            if (const bool* state = std::get_if<bool>(&value)) return static_cast<T>(*state);
            const double* number = std::get_if<double>(&value);
            return number ? static_cast<T>(*number) : T{};
        }
    }

    std::array<std::byte, 2 * sizeof(void*)> bytes{};
    void (*call)(const ActionMethod& self, Host& target, const ActionValue& value) = nullptr;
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
        const std::vector<Call> now = calls; // an action may change what is wired
        for (const Call& call : now) {
            if (!call.target) continue;
            call.method(*call.target, call.ownValue.index() ? call.ownValue : value);
        }
    }
    bool IsEmpty() const { return calls.empty(); }

    std::vector<Call> calls;
};

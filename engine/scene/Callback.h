#pragma once
#include "engine/scene/Host.h"

#include <concepts>
#include <functional>
#include <utility>

// What is called once something has ended or has been pressed, together with whoever wants to know: its owner.
//
//     network->RequestProfileInfo(id, {this, &Profile::Show});
//     dialogs->ShowNoInternetDialog({this, [this] { Retry(); }});
//
// Once the owner has ended, the call is dropped: a late answer finds nobody. So a lambda that captures
// something needs an owner, and a plain function does not. The operation may leave out what it is told.
template<class... Args>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    template<std::derived_from<Host> Owner, class Operation>
    Callback(Owner* owner, Operation operation) : owner(owner),
                                                  hasOwner(true),
                                                  call(Bound(owner, std::move(operation))) {}

    template<class Function>
        requires std::convertible_to<Function, void (*)(Args...)> || std::convertible_to<Function, void (*)()>
    Callback(Function function) : call(Told(+function)) {}

    // Whether somebody still waits for the call.
    explicit operator bool() const { return call && (!hasOwner || owner); }

    void operator()(Args... args) const {
        if (*this) call(std::forward<Args>(args)...);
    }

private:
    using Function = std::function<void(Args...)>;

    template<class Owner, class Operation>
    static Function Bound(Owner* owner, Operation operation) {
        if constexpr (std::is_member_function_pointer_v<Operation>) {
            if constexpr (std::is_invocable_v<Operation, Owner*, Args...>) {
                return std::bind_front(operation, owner);
            } else {
                return [=](Args...) { (owner->*operation)(); };
            }
        } else {
            return Told(std::move(operation));
        }
    }
    template<class Operation>
    static Function Told(Operation operation) {
        if constexpr (std::is_invocable_v<Operation, Args...>) {
            return operation;
        } else {
            return [operation = std::move(operation)](Args...) mutable { operation(); };
        }
    }

    Ref<Host> owner;
    bool hasOwner = false;
    Function call;
};

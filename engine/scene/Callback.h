#pragma once
#include "engine/scene/Host.h"

#include <concepts>
#include <functional>
#include <type_traits>
#include <utility>

// What is called once something has ended or was pressed, together with its owner: whoever wants to know.
//
//     network->RequestProfileInfo(id, {this, &Profile::Show});
//     dialogs->ShowNoInternetDialog({this, [this] { Retry(); }});
//
// It is dropped when the owner has ended: a late answer finds nobody. So a lambda that captures something
// needs an owner, and a plain function needs none. Operations may leave out what they are told.
template<class... Args>
class Callback {
public:
    Callback() = default;

    template<std::derived_from<Host> Owner, class Operation>
    Callback(Owner* owner, Operation operation) : owner(owner),
                                                  hasOwner(true) {
        if constexpr (std::is_member_function_pointer_v<Operation>) {
            call = Told(std::bind_front(operation, owner));
        } else {
            call = Told(std::move(operation));
        }
    }
    template<class Function>
        requires std::convertible_to<Function, void (*)(Args...)> || std::convertible_to<Function, void (*)()>
    Callback(Function function) : call(Told(std::move(function))) {}

    // Who only wants to know that it has ended can be given where there is more to tell.
    template<std::same_as<Callback<>> Other>
        requires(sizeof...(Args) > 0)
    Callback(const Other& other) : owner(other.owner),
                                   hasOwner(other.hasOwner) {
        if (other.call) call = Told(other.call);
    }

    // Whether somebody still wants to know.
    explicit operator bool() const { return call && (owner || !hasOwner); }

    void operator()(Args... args) const {
        if (*this) call(std::forward<Args>(args)...);
    }

private:
    template<class... Others>
    friend class Callback;

    template<class Operation>
    static std::function<void(Args...)> Told(Operation operation) {
        if constexpr (std::is_invocable_v<Operation&, Args...>) {
            return operation;
        } else {
            return [operation = std::move(operation)](Args...) mutable { operation(); };
        }
    }

    Ref<const Host> owner;
    bool hasOwner = false;
    std::function<void(Args...)> call;
};

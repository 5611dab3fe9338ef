#pragma once
#include "engine/scene/Host.h"

#include <algorithm>
#include <array>
#include <cstddef>
#include <cstring>
#include <memory>
#include <vector>

// Something that others want to hear of.
//
//     dialogs->OnHidden.Add(this, &Menu::Refresh);
//
// The operation may also be a field that takes over the value. What a component wants to hear only while it
// is active needs no counterpart in Disabled:
//
//     void Enabled() override { network->OnPlayerEnter.AddForNow(this, &Seats::Fill); }
//
// Handlers run in the order in which they were added, over a snapshot, so that a handler may add and remove,
// itself included. They end with their object. The same one may be added twice; removing takes one. An
// error in a handler goes to whoever raised the event, and later handlers are skipped.
template<class... Args>
class Event {
public:
    template<class T, class Operation>
        requires std::is_member_pointer_v<Operation>
    void Add(T* target, Operation operation) {
        Add(Handler::Make(target, operation));
    }
    void Add(void (*function)(Args...)) { Add(Handler::Make(function)); }

    // Until the target is switched off or calls StopListening.
    template<class T, class Operation>
        requires std::is_member_pointer_v<Operation>
    void AddForNow(T* target, Operation operation) {
        Handler handler = Handler::Make(target, operation);
        handler.listeningTurn = static_cast<Host*>(target)->listeningTurn;
        Add(handler);
    }

    template<class T, class Operation>
        requires std::is_member_pointer_v<Operation>
    void Remove(T* target, Operation operation) {
        Remove(Handler::Make(target, operation));
    }
    void Remove(void (*function)(Args...)) { Remove(Handler::Make(function)); }

    void Clear() { handlers = nullptr; }
    bool HasHandlers() const {
        return handlers && std::any_of(handlers->begin(), handlers->end(), std::mem_fn(&Handler::IsAlive));
    }

    void Raise(Args... args) const {
        const auto snapshot = handlers;
        if (!snapshot) return;
        for (const Handler& handler : *snapshot) {
            if (handler.IsAlive()) handler.call(handler, args...);
        }
    }

private:
    struct Handler {
        Ref<Host> owner;
        void* target = nullptr; // the owner as the class that has the operation; none for a function
        std::array<std::byte, 2 * sizeof(void*)> operation{};
        void (*call)(const Handler& handler, Args... args) = nullptr;
        std::uint32_t listeningTurn = 0; // the owner's when it was added for now

        template<class T, class Operation>
        static Handler Make(T* target, Operation operation) {
            static_assert(sizeof(Operation) <= sizeof(Handler::operation));
            Handler handler;
            handler.owner = static_cast<Host*>(target);
            handler.target = target;
            std::memcpy(handler.operation.data(), &operation, sizeof(Operation));
            handler.call = [](const Handler& self, Args... args) {
                Operation operation;
                std::memcpy(&operation, self.operation.data(), sizeof(Operation));
                T& target = *static_cast<T*>(self.target);
                if constexpr (std::is_member_function_pointer_v<Operation>) {
                    (target.*operation)(args...);
                } else {
                    ((target.*operation = args), ...);
                }
            };
            return handler;
        }
        static Handler Make(void (*function)(Args...)) {
            Handler handler;
            std::memcpy(handler.operation.data(), &function, sizeof(function));
            handler.call = [](const Handler& self, Args... args) {
                void (*function)(Args...);
                std::memcpy(&function, self.operation.data(), sizeof(function));
                function(args...);
            };
            return handler;
        }

        bool IsAlive() const {
            return !target || (owner && (listeningTurn == 0 || listeningTurn == owner->listeningTurn));
        }
        bool IsSame(const Handler& other) const {
            return owner == other.owner && target == other.target && operation == other.operation;
        }
    };

    // The list to change: the present one, or a copy while somebody runs over it.
    std::vector<Handler>& Changeable() {
        if (!handlers) {
            handlers = std::make_shared<std::vector<Handler>>();
        } else if (handlers.use_count() > 1) {
            handlers = std::make_shared<std::vector<Handler>>(*handlers);
        }
        return *handlers;
    }
    void Add(const Handler& handler) {
        std::vector<Handler>& list = Changeable();
        std::erase_if(list, [](const Handler& old) { return !old.IsAlive(); });
        list.push_back(handler);
    }
    void Remove(const Handler& handler) {
        if (!handlers) return;
        std::vector<Handler>& list = Changeable();
        const auto found = std::find_if(list.begin(), list.end(), [&](const Handler& other) {
            return other.IsAlive() && other.IsSame(handler);
        });
        if (found != list.end()) list.erase(found);
    }

    std::shared_ptr<std::vector<Handler>> handlers;
};

#pragma once
#include "engine/scene/Event.h"
#include "game/basics/events/ChannelListeners.h"
#include "game/basics/events/EventBase.h"

#include <algorithm>
#include <functional>
#include <ranges>
#include <string>
#include <type_traits>
#include <vector>

// Carries one value to all who hear it. Channels and listeners are wired in templates; code can hear one too.
template<class T>
class EventChannel : public EventBase {
public:
    class Listener;

    using EventBase::EventBase;

    T param{}; // what Invoke tells: set it first

    static Ref<EventChannel> Load(std::string_view path) { return LoadData<EventChannel>(path); }

    void Subscribe(Listener& listener) { listeners.Add(listener); }
    void Unsubscribe(Listener& listener) { listeners.Remove(listener); }
    template<class Target, class Operation>
    void Subscribe(Target* target, Operation operation) {
        std::erase_if(callbacks, std::not_fn(&Callback::HasHandlers));
        const auto isSame = [&](Callback callback) {
            callback.Remove(target, operation);
            return !callback.HasHandlers();
        };
        if (std::ranges::none_of(callbacks, isSame)) callbacks.emplace_back().Add(target, operation);
    }
    template<class Target, class Operation>
    void Unsubscribe(Target* target, Operation operation) {
        for (Callback& callback : callbacks) callback.Remove(target, operation);
    }

    // Listeners first, then code; of each the latest one first.
    void Invoke() override {
        listeners.ForEach([this](Listener& listener) { listener.OnInvoke(param); });
        const std::vector<Callback> snapshot = callbacks;
        for (const Callback& callback : std::views::reverse(snapshot)) callback.Raise(param);
    }

    void Fields(FieldList&) override {}

private:
    using Callback = Event<const T&>; // one handler in each: an event would run the earliest first

    ChannelListeners<Listener> listeners;
    std::vector<Callback> callbacks;
};

// Runs its actions when one of its channels is raised, as long as it is active.
template<class T>
class EventChannel<T>::Listener : public Component {
public:
    Event<const T&> OnResponse; // for code

    // From the next time on that it becomes active.
    void Listen(Ref<EventChannel> channel) {
        if (std::ranges::find(events, channel) == events.end()) events.push_back(channel);
    }
    // At once.
    void StopListen(Ref<EventChannel> channel) {
        std::erase(events, channel);
        channel->Unsubscribe(*this);
    }

    void OnInvoke(const T& value) {
        response.Run(Told(value));
        OnResponse.Raise(value);
    }

    void Fields(FieldList& f) override {
        f("events", events);
        f("response", response);
    }

protected:
    void Enabled() override {
        for (const Ref<EventChannel>& channel : events) channel->Subscribe(*this);
    }
    void Disabled() override {
        for (const Ref<EventChannel>& channel : events) channel->Unsubscribe(*this);
    }

private:
    // Actions can take numbers and texts; of anything else they only hear that it came.
    static ActionValue Told(const T& value) {
        if constexpr (std::is_arithmetic_v<T>)
            return static_cast<double>(value);
        else if constexpr (std::is_same_v<T, std::string>)
            return value;
        else
            return {};
    }

    std::vector<Ref<EventChannel>> events;
    Actions response;
};

#pragma once
#include "engine/scene/Event.h"
#include "game/data/ChannelListeners.h"
#include "game/social/EventBase.h"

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
        Unsubscribe(target, operation);
        callbacks.Add(target, operation);
    }
    template<class Target, class Operation>
    void Unsubscribe(Target* target, Operation operation) {
        callbacks.Remove(target, operation);
    }

    // Listeners first, then code.
    void Invoke() override {
        listeners.ForEach([this](Listener& listener) { listener.OnInvoke(param); });
        callbacks.Raise(param);
    }

    void Fields(FieldList&) override {}

private:
    ChannelListeners<Listener> listeners;
    Event<const T&> callbacks;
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
    void StopListen(Ref<EventChannel> channel) { std::erase(events, channel); }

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

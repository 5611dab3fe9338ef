#pragma once
#include "game/basics/events/ChannelListeners.h"
#include "game/basics/events/EventBase.h"

#include <string>

class AnalyticsEventListener;

// Tells all who hear it no more than its own name: an ad has closed, a reward was given, a screen has loaded.
class AnalyticsEvent : public EventBase {
public:
    using EventBase::EventBase;

    std::string eventName;

    static Ref<AnalyticsEvent> Load(std::string_view path) { return LoadData<AnalyticsEvent>(path); }

    void RegisterListener(AnalyticsEventListener& listener) { eventListeners.Add(listener); }
    void UnregisterListener(AnalyticsEventListener& listener) { eventListeners.Remove(listener); }
    void Raise() const;
    void Invoke() override { Raise(); }

    void Fields(FieldList& f) override { f("eventName", eventName); }

private:
    ChannelListeners<AnalyticsEventListener> eventListeners;
};

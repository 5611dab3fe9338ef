#pragma once
#include "game/basics/events/AnalyticsEvent.h"

// One that the game's code raises for the screens: a token for an ad is offered, a sound is due.
class EventWrapper : public AnalyticsEvent {
public:
    using AnalyticsEvent::AnalyticsEvent;

    static Ref<EventWrapper> Load(std::string_view path) { return LoadData<EventWrapper>(path); }
};

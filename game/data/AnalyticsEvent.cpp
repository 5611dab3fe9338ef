/*
 * Passes the event's name, and nothing else, to its listeners.
 */
#include "game/data/AnalyticsEvent.h"

#include "game/data/AnalyticsEventListener.h"

void AnalyticsEvent::Raise() const {
    eventListeners.ForEach([this](AnalyticsEventListener& listener) { listener.OnEventRaised(eventName); });
}

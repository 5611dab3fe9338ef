/*
 * Raising the event hands its name to each registered listener, by way of ChannelListeners.
 */
#include "game/basics/events/AnalyticsEvent.h"

#include "game/basics/events/AnalyticsEventListener.h"

void AnalyticsEvent::Raise() const {
    eventListeners.ForEach([this](AnalyticsEventListener& listener) { listener.OnEventRaised(eventName); });
}

/*
 * Signs this component up with each of its events and takes it off again, and lists its two fields
 * by name.
 */
#include "game/basics/events/AnalyticsEventListener.h"

void AnalyticsEventListener::RegisterListener() {
    for (const Ref<AnalyticsEvent>& event : Events) event->RegisterListener(*this);
}

void AnalyticsEventListener::UnregisterListener() {
    for (const Ref<AnalyticsEvent>& event : Events) event->UnregisterListener(*this);
}

void AnalyticsEventListener::Fields(FieldList& f) {
    f("Events", Events);
    f("Response", Response);
}

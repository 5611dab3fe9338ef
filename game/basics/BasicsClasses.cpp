/*
 * Registers four event classes, each under its own name. Templates find them by these texts, so a
 * text has to stay as the templates have it even if its class is renamed.
 */
#include "game/basics/BasicsClasses.h"

#include "engine/scene/Classes.h"
#include "game/basics/events/AnalyticsEvent.h"
#include "game/basics/events/AnalyticsEventListener.h"
#include "game/basics/events/EventListener.h"
#include "game/basics/events/EventWrapper.h"

void AddBasicsClasses() {
    Classes::Add<AnalyticsEvent>("AnalyticsEvent");
    Classes::Add<AnalyticsEventListener>("AnalyticsEventListener");
    Classes::Add<EventListener>("EventListener");
    Classes::Add<EventWrapper>("EventWrapper");
}

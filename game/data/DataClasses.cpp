#include "game/data/DataClasses.h"

#include "engine/scene/Classes.h"
#include "game/basics/LockToTarget.h"
#include "game/basics/events/EventListener.h"
#include "game/basics/events/EventWrapper.h"
#include "game/data/config/ScriptableConfig.h"

void AddDataClasses() {
    Classes::Add<AnalyticsEvent>("AnalyticsEvent");
    Classes::Add<AnalyticsEventListener>("AnalyticsEventListener");
    Classes::Add<EventListener>("EventListener");
    Classes::Add<EventWrapper>("EventWrapper");
    Classes::Add<LockToTarget>("LockToTarget");
    Classes::Add<ScriptableConfig>("ScriptableConfig");
}

#include "game/data/DataClasses.h"

#include "engine/scene/Classes.h"
#include "game/data/EventListener.h"
#include "game/data/EventWrapper.h"
#include "game/data/LockToTarget.h"
#include "game/data/ScriptableConfig.h"

void AddDataClasses() {
    Classes::Add<AnalyticsEvent>("AnalyticsEvent");
    Classes::Add<AnalyticsEventListener>("AnalyticsEventListener");
    Classes::Add<EventListener>("EventListener");
    Classes::Add<EventWrapper>("EventWrapper");
    Classes::Add<LockToTarget>("LockToTarget");
    Classes::Add<ScriptableConfig>("ScriptableConfig");
}

#include "game/data/DataClasses.h"

#include "engine/scene/Classes.h"
#include "game/data/ScriptableConfig.h"
#include "game/data/conditions/SwitchByDailyMissionAbTest.h"

void AddDataClasses() {
    Classes::Add<ScriptableConfig>("ScriptableConfig");
    Classes::Add<SwitchByDailyMissionAbTest>("SwitchByDailyMissionAbTest");
}

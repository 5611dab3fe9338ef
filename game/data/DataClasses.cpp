#include "game/data/DataClasses.h"

#include "engine/scene/Classes.h"
#include "game/data/ScriptableConfig.h"

void AddDataClasses() {
    Classes::Add<ScriptableConfig>("ScriptableConfig");
}

/*
 * Registers two classes under the names by which data refers to them.
 */
#include "game/data/DataClasses.h"

#include "engine/scene/Classes.h"
#include "game/data/config/ScriptableConfig.h"
#include "game/data/rooms/RoomThemes.h"

void AddDataClasses() {
    Classes::Add<RoomThemes>("RoomThemes");
    Classes::Add<ScriptableConfig>("ScriptableConfig");
}

#include "game/table/TableClasses.h"

#include "engine/scene/Classes.h"
#include "game/table/RoomColors.h"
#include "game/table/RoomThemes.h"
#include "game/table/SampleTile.h"

void AddTableClasses() {
    Classes::Add<RoomColors>("RoomColors");
    Classes::Add<RoomThemes>("RoomThemes");
    Classes::Add<SampleTile>("SampleTile");
}

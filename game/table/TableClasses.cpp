#include "game/table/TableClasses.h"

#include "engine/scene/Classes.h"
#include "game/table/BoneSkinInfo.h"
#include "game/table/BusyTable.h"
#include "game/table/GameAnimationCameraBehavior.h"
#include "game/table/RoomColors.h"
#include "game/table/RoomThemes.h"
#include "game/table/SampleTile.h"

void AddTableClasses() {
    Classes::Add<BoneSkinInfo>("BoneSkinInfo");
    Classes::Add<BusyTable>("BusyTable");
    Classes::Add<GameAnimationCameraBehavior>("GameAnimationCameraBehavior");
    Classes::Add<RoomColors>("RoomColors");
    Classes::Add<RoomThemes>("RoomThemes");
    Classes::Add<SampleTile>("SampleTile");
}

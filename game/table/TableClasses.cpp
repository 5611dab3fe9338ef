#include "game/table/TableClasses.h"

#include "engine/scene/Classes.h"
#include "game/table/BoneShadow.h"
#include "game/table/BoneSkinInfo.h"
#include "game/table/BusyTable.h"
#include "game/table/GameAnimationCameraBehavior.h"
#include "game/table/RoomColors.h"
#include "game/table/RoomThemes.h"
#include "game/table/SampleTile.h"
#include "game/table/ScoreParticlesFactory.h"
#include "game/table/ShadowFactory.h"
#include "game/table/UVModifier.h"

void AddTableClasses() {
    Classes::Add<BoneShadow>("BoneShadow");
    Classes::Add<BoneSkinInfo>("BoneSkinInfo");
    Classes::Add<BusyTable>("BusyTable");
    Classes::Add<GameAnimationCameraBehavior>("GameAnimationCameraBehavior");
    Classes::Add<RoomColors>("RoomColors");
    Classes::Add<RoomThemes>("RoomThemes");
    Classes::Add<SampleTile>("SampleTile");
    Classes::Add<ScoreParticlesFactory>("ScoreParticlesFactory");
    Classes::Add<ShadowFactory>("ShadowFactory");
    Classes::Add<UVModifier>("UVModifier");
}

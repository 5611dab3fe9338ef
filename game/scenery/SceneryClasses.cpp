/*
 * Ties the component types of the scenery to text names, one Add for each type, with each name
 * spelled like its C++ class. BoneCreator has no entry, since it is not a Component.
 */
#include "game/scenery/SceneryClasses.h"

#include "engine/scene/Classes.h"
#include "game/scenery/ActiveBone.h"
#include "game/scenery/BoneForPromo.h"
#include "game/scenery/BoneShadow.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/scenery/BusyTable.h"
#include "game/scenery/ClearRoomEnvironment.h"
#include "game/scenery/EndlessTable.h"
#include "game/scenery/GameAnimationCameraBehavior.h"
#include "game/scenery/RoomColors.h"
#include "game/scenery/RoomLoader.h"
#include "game/scenery/RoomPreviewManager.h"
#include "game/scenery/ScoreParticlesFactory.h"
#include "game/scenery/ShadowFactory.h"
#include "game/scenery/UVModifier.h"

// The strings stand apart from the C++ names: a class may be renamed while its string stays, but a
// changed string needs the same change wherever a template names it. A new component that
// templates should name needs its header above and a line here.
void AddSceneryClasses() {
    Classes::Add<ActiveBone>("ActiveBone");
    Classes::Add<BoneForPromo>("BoneForPromo");
    Classes::Add<BoneShadow>("BoneShadow");
    Classes::Add<BoneSkinInfo>("BoneSkinInfo");
    Classes::Add<BusyTable>("BusyTable");
    Classes::Add<ClearRoomEnvironment>("ClearRoomEnvironment");
    Classes::Add<EndlessTable>("EndlessTable");
    Classes::Add<GameAnimationCameraBehavior>("GameAnimationCameraBehavior");
    Classes::Add<RoomColors>("RoomColors");
    Classes::Add<RoomLoader>("RoomLoader");
    Classes::Add<RoomPreviewManager>("RoomPreviewManager");
    Classes::Add<ScoreParticlesFactory>("ScoreParticlesFactory");
    Classes::Add<ShadowFactory>("ShadowFactory");
    Classes::Add<UVModifier>("UVModifier");
}

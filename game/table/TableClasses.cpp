/*
 * Registers classes of the table under names, so that a template can ask for a class by text.
 * AddTableClasses has to run before the first template that does so is read. In each entry the
 * text repeats the name of the class; if the text is changed here alone, templates with the old
 * one no longer find it.
 */
#include "game/table/TableClasses.h"

#include "engine/scene/Classes.h"
#include "game/table/ActiveBone.h"
#include "game/table/BoneForPromo.h"
#include "game/table/BoneShadow.h"
#include "game/table/BoneSkinInfo.h"
#include "game/table/BusyTable.h"
#include "game/table/CameraPaning.h"
#include "game/table/CameraPulseMovement.h"
#include "game/table/ClearRoomEnvironment.h"
#include "game/table/EndlessTable.h"
#include "game/table/GameAnimationCameraBehavior.h"
#include "game/table/RoomColors.h"
#include "game/table/RoomThemes.h"
#include "game/table/ScoreParticlesFactory.h"
#include "game/table/ShadowFactory.h"
#include "game/table/UVModifier.h"

void AddTableClasses() {
    Classes::Add<ActiveBone>("ActiveBone");
    Classes::Add<BoneForPromo>("BoneForPromo");
    Classes::Add<BoneShadow>("BoneShadow");
    Classes::Add<BoneSkinInfo>("BoneSkinInfo");
    Classes::Add<BusyTable>("BusyTable");
    Classes::Add<CameraPaning>("CameraPaning");
    Classes::Add<CameraPulseMovement>("CameraPulseMovement");
    Classes::Add<ClearRoomEnvironment>("ClearRoomEnvironment");
    Classes::Add<EndlessTable>("EndlessTable");
    Classes::Add<GameAnimationCameraBehavior>("GameAnimationCameraBehavior");
    Classes::Add<RoomColors>("RoomColors");
    // A DataAsset and not a Component like RoomColors: the register takes both.
    Classes::Add<RoomThemes>("RoomThemes");
    Classes::Add<ScoreParticlesFactory>("ScoreParticlesFactory");
    Classes::Add<ShadowFactory>("ShadowFactory");
    Classes::Add<UVModifier>("UVModifier");
}

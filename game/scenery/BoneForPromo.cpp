/*
 * Keeps the two numbers as floats and hands them, cut to whole pips, to the UVModifier beside it.
 */
#include "game/scenery/BoneForPromo.h"

#include "engine/scene/SceneObject.h"
#include "game/scenery/UVModifier.h"
#include "game/table/Bone.h"

void BoneForPromo::Show(glm::vec2 newBone) {
    bone = newBone;
    Object().Get<UVModifier>()->SetBoneTexture({static_cast<int>(bone.x), static_cast<int>(bone.y)});
}

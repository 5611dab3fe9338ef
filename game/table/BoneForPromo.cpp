/*
 * Keeps a tile given as a vector and sets its texture from both halves, cut to whole numbers.
 */
#include "game/table/BoneForPromo.h"

#include "engine/scene/SceneObject.h"
#include "game/table/Bone.h"
#include "game/table/UVModifier.h"

void BoneForPromo::Show(glm::vec2 newBone) {
    bone = newBone;
    Object().Get<UVModifier>()->SetBoneTexture({static_cast<int>(bone.x), static_cast<int>(bone.y)});
}

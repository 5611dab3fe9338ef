/*
 * Builds a tile from the current skin's template, or from the plain one if there is no
 * BoneSkinInfo, and puts the bone's texture on it.
 */
#include "game/scenery/BoneCreator.h"

#include "game/scenery/BoneSkinInfo.h"
#include "game/scenery/UVModifier.h"
#include "game/table/Bone.h"

#include <fmt/format.h>

SceneObject& BoneCreator::Create(const Bone& bone, Ref<SceneObject> parent) {
    const Ref<Template> look =
        BoneSkinInfo::I ? BoneSkinInfo::I->GetCurrentBoneTemplate() : Template::Load("table/Bone");
    SceneObject& tile = look->Create(parent);
    tile.name = fmt::format("Bone[{},{}]", bone.Top(), bone.Bottom());
    // Each skin's template has to carry a UVModifier.
    tile.Get<UVModifier>()->SetBoneTexture(bone);
    return tile;
}

/*
 * Finds tile looks by id and keeps the template of the chosen one, loaded at the first request and
 * then reused. Choosing another look only swaps the path and drops the kept template, so the next
 * GetCurrentBoneTemplate loads the new one.
 */
#include "game/scenery/BoneSkinInfo.h"

#include <algorithm>

void BoneSkinInfoData::Fields(FieldList& f) {
    f("id", id);
    f("Preview", Preview);
    f("Upright", Upright);
    f("BoneTemplatePath", BoneTemplatePath);
}

void BoneSkinInfo::Fields(FieldList& f) {
    f("defBonePath", defBonePath);
    f("bones", bones);
}

void BoneSkinInfo::Created() {
    if (!I) I = this;
    currentBonePath = defBonePath;
}

const BoneSkinInfoData* BoneSkinInfo::GetBoneSkinInfo(std::string_view id) const {
    const auto found = std::ranges::find(bones, id, &BoneSkinInfoData::id);
    // Points into the vector itself, so the result holds only as long as bones is not changed.
    return found != bones.end() ? &*found : nullptr;
}

Ref<Template> BoneSkinInfo::GetCurrentBoneTemplate() {
    if (!currentBone) currentBone = Template::Load(currentBonePath);
    return currentBone;
}

bool BoneSkinInfo::SetCurrentBoneSkin(std::string_view id) {
    const BoneSkinInfoData* skin = GetBoneSkinInfo(id);
    if (!skin) return false;
    currentBonePath = skin->BoneTemplatePath;
    currentBone = nullptr;
    return true;
}

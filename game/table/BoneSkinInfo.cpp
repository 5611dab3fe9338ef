/*
 * Loads the tile template when it is first asked for and keeps it until a reset.
 */
#include "game/table/BoneSkinInfo.h"

void BoneSkinInfo::Created() {
    if (!I) I = this;
}

Ref<Template> BoneSkinInfo::BoneTemplate() {
    if (!boneTemplate) boneTemplate = Template::Load("table/Tile");
    return boneTemplate;
}

void BoneSkinInfo::ResetBoneInfo() {
    boneTemplate = nullptr;
}

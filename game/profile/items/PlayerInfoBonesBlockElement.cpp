/*
 * Decides what a press on a tile skin does: a skin not owned brings up the dialog to buy it, an
 * owned one raises OnSelect, and the one in use does nothing.
 */
#include "game/profile/items/PlayerInfoBonesBlockElement.h"

#include "game/profile/items/PlayerInfoBonesBlock.h"
#include "game/ui/DialogManager.h"

void PlayerInfoBonesBlockElement::Init(const BoneSkinInfoData& info, bool isAvaliable, bool isActiveSkin) {
    // A copy, since Press hands it on long after Init.
    data = info;
    isBoneSkinAvailable = isAvaliable;
    Show(info.Upright, isAvaliable, isActiveSkin);
}

void PlayerInfoBonesBlockElement::Press() {
    if (!isBoneSkinAvailable) {
        DialogManager::Instance->ShowBuyDominoSkinDialog({this, &PlayerInfoBonesBlockElement::BuySkin}, {});
    } else if (!isActive) {
        OnSelect.Raise(data);
    }
}

void PlayerInfoBonesBlockElement::BuySkin() {
    PlayerInfoBonesBlock::OpenStore();
}

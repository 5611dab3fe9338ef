/*
 * Lists the tile skins, with the player's own and the active one marked, and passes on his choice.
 * A pressed element raises OnSelect, and the skin goes first to BoneSkinInfo and then to the
 * server. ShowItems runs again when the network service raises OnChangeBoneSkin.
 */
#include "game/profile/items/PlayerInfoBonesBlock.h"

#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

void PlayerInfoBonesBlock::Fields(FieldList& f) {
    // Without this the scroll area, the example and the count of the base class would stay
    // unbound.
    ItemsBlock::Fields(f);
    f.Action("OpenShop", &PlayerInfoBonesBlock::OpenShop);
}

void PlayerInfoBonesBlock::Enabled() {
    networkService->OnChangeBoneSkin.AddForNow(this, &PlayerInfoBonesBlock::ShowItems);
}

void PlayerInfoBonesBlock::Connect(PlayerInfoBonesBlockElement& element) {
    element.OnSelect.Add(this, &PlayerInfoBonesBlock::OnBoneSkinSelect);
}

void PlayerInfoBonesBlock::ShowItems() {
    const PlayerData& player = dataService->Player();
    const auto isOwned = [&player](const BoneSkinInfoData& skin) {
        return std::ranges::find(player.bones, skin.id) != player.bones.end();
    };
    const BoneSkinInfo& skins = *BoneSkinInfo::I;
    // The active skin is recognised by its address, so GetBoneSkinInfo has to point into the same
    // list that Bones gives.
    ShowCatalogue(skins.Bones(), skins.GetBoneSkinInfo(player.activeBone), isOwned);
}

// The tiles change at once. If the server refuses, the next profile brings the old ones back.
void PlayerInfoBonesBlock::OnBoneSkinSelect(const BoneSkinInfoData& info) {
    SoundManager::PlayOneShot(SoundEffectType::ApplyItem);
    // A skin that can't be set here is not sent to the server either.
    if (!BoneSkinInfo::I->SetCurrentBoneSkin(info.id)) {
        DialogManager::Instance->ShowErrorChangeBoneSkinDialog();
        return;
    }
    networkService->SetActiveSkin(info.id);
}

void PlayerInfoBonesBlock::OpenShop() {
    SoundManager::PlayOneShot(SoundEffectType::ButtonClick);
    OpenStore();
}

// Static, so that an element can open the store without knowing its block.
void PlayerInfoBonesBlock::OpenStore() {
    MainMenuManager::I->info->OpenStore(StoreSubPageBehavior::SubPageType::Bones, WindowType::PlayerInfo);
}

/*
 * Keeps the current bone skin in step with the player's activeBone, at creation and whenever the
 * player data is updated.
 */
#include "game/table/ActiveBone.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/table/BoneSkinInfo.h"

void ActiveBone::Created() {
    PlayerData& player = Services::Get<IDataService>()->Player();
    player.OnUpdated.Add(this, &ActiveBone::Init);
    // Applied at once, so that the skin does not wait for the next update.
    Init(player);
}

void ActiveBone::Init(const PlayerData& player) {
    if (BoneSkinInfo::I) BoneSkinInfo::I->SetCurrentBoneSkin(player.activeBone);
}

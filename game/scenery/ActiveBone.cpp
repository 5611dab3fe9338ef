/*
 * Hands the player's chosen skin to BoneSkinInfo at creation and at each update; the subscription
 * alone would leave the present choice unused until the next update.
 */
#include "game/scenery/ActiveBone.h"

#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/scenery/BoneSkinInfo.h"
#include "game/services/Services.h"

void ActiveBone::Created() {
    PlayerData& player = Services::Get<IDataService>()->Player();
    player.OnUpdated.Add(this, &ActiveBone::Init);
    Init(player);
}

void ActiveBone::Init(const PlayerData& player) {
    if (BoneSkinInfo::I) BoneSkinInfo::I->SetCurrentBoneSkin(player.activeBone);
}

/*
 * Shows the ribbon while a game is open to the player and its tutorial is not passed. Enabled
 * listens for updates of the player and also calls Show once itself, so that the image is right
 * before the first update.
 */
#include "game/menu/cards/RibbonHidder.h"

#include "game/data/IDataService.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/services/Services.h"

void RibbonHidder::Fields(FieldList& f) {
    f("image", image);
    f("dominoMatchType", dominoMatchType);
}

void RibbonHidder::Enabled() {
    PlayerData& player = Services::Get<IDataService>()->Player();
    player.OnUpdated.AddForNow(this, &RibbonHidder::Show);
    Show(player);
}

void RibbonHidder::Show(const PlayerData& player) {
    // This game's image is left as it is.
    if (dominoMatchType == DominoMatchType::AllFive) return;
    const RemoteConfigData& config = Services::Get<IDataService>()->RemoteConfig();
    // The level matters only within the test; outside of it no game is locked.
    const bool isLocked = PW1930_AbTestCondition(config).Condition() &&
                          !PW1930_EarnedNeededLevelCondition(player, config).Condition();
    image->SetActive(!isLocked && IsNew());
}

bool RibbonHidder::IsNew() const {
    const TutorialData& tutorial = Services::Get<IDataService>()->Tutorial();
    return dominoMatchType == DominoMatchType::Draw ? !tutorial.IsDrawTutorialPassed
                                                    : !tutorial.IsBlockTutorialPassed;
}

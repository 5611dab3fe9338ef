/*
 * Starts a match against a robot from a card of the menu, and shows the card's room when the row
 * begins to scroll it to the middle. A press first checks the chips, then begins the match on the
 * data service, shows the room and blocks the card's buttons. The rest is left to a coroutine, as
 * the wheel or an ad may come before the match is loaded.
 */
#include "game/menu/rooms/OfflineRoomDataButton.h"

#include "game/ads/AdManagerBase.h"
#include "game/ads/InterstitialService.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1930.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/menu/rooms/RoomBehindCards.h"
#include "game/menu/rooms/RoomPicture.h"
#include "game/minigames/side/WheelBeforeMatch.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/theme/ColorfulUIData.h"

namespace {

// Reads the match from the data service and takes no parameter, so that it can serve as the ad
// service's callback. match.Begin has to come before it.
void LoadMatchmaking() {
    MainManager::StartMatch(MatchStartConfig::Last(*Services::Get<IDataService>()));
}

}

void OfflineRoomDataButton::Fields(FieldList& f) {
    f("sceneName", sceneName);
    f("dominoMatchType", dominoMatchType);
    f("block", block);
    f("picture", picture);
    f.Action("StartMatchOffline", &OfflineRoomDataButton::StartMatchOffline);
}

// Draw and Block are no games of their own for all players.
void OfflineRoomDataButton::Created() {
    const RemoteConfigData& config = Services::Get<IDataService>()->RemoteConfig();
    picture->Show(RoomThemes::Of(sceneName));
    // All Five stays in any case, the other games only within the test.
    if (dominoMatchType == DominoMatchType::AllFive || PW1930_AbTestCondition(config).Condition()) return;
    Object().SetActive(false);
    // The row is set up anew, now that this card is no longer active.
    Object().GetUp<BigBlocksGrid>()->Init();
}

void OfflineRoomDataButton::Enabled() {
    block->OnStartedScrollingToCenter.AddForNow(this, &OfflineRoomDataButton::ShowRoom);
}

void OfflineRoomDataButton::ShowRoom() const {
    ShowRoomBehind(*block, sceneName);
}

void OfflineRoomDataButton::StartMatchOffline() {
    IDataService& data = *Services::Get<IDataService>();
    const MatchStartConfig match = MatchStartConfig::Robot(sceneName, dominoMatchType);
    if (!data.User().CheckMoney(CurrencyType::DominoChips, match.room.wager))
        return OfferChips(match.room.wager);
    match.Begin(data);
    ShowRoom();
    ColorfulUIData::I->SetRoomColors(sceneName);
    // Set before the coroutine, which can wait while a second press would begin another match.
    block->areButtonsBlocked = true;
    Start(TurnWheelOrShowAd());
}

Routine OfflineRoomDataButton::TurnWheelOrShowAd() {
    // On true the match is loaded without asking the interstitial service.
    if (co_await TurnWheelBeforeMatch()) co_return LoadMatchmaking();
    Services::Get<IInterstitialService>()->DecideAndShowInterstitial(InterstitialSourceType::MatchRobot,
                                                                     &LoadMatchmaking);
}

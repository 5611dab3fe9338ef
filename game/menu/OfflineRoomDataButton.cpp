/*
 * Starts a match against a robot from one block of the menu. A press fills the offline room
 * afresh, checks the chips, copies the result into the current room, dresses the table and blocks
 * the buttons. Only then comes the wheel or an interstitial, and both lead on to the matchmaking
 * state. Scrolling the block to the centre already shows its room behind the menu.
 */
#include "game/menu/OfflineRoomDataButton.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/ads_analytics/InterstitialService.h"
#include "game/core/GameStateMachine.h"
#include "game/core/MainManager.h"
#include "game/core/MatchState.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/UserData.h"
#include "game/data/conditions/PW1930.h"
#include "game/menu/BigBlocksGrid.h"
#include "game/menu/RoomLoader.h"
#include "game/menu/RoomPicture.h"
#include "game/minigames/side/WheelBeforeMatch.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/MatchData.h"
#include "game/table/RoomThemes.h"
#include "game/ui/theme/ColorfulUIData.h"

namespace {

constexpr int players = 2;
constexpr int pointsToWin = 50;
constexpr float prizeForPlayer = 50;

void LoadMatchmaking() {
    MainManager::gStateMachine->Enter<MatchState>(
        MatchStartConfig{MatchStartConfig::MatchType::LocalAllFive});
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
    if (dominoMatchType == DominoMatchType::AllFive || PW1930_AbTestCondition(config).Condition()) return;
    // Switched off before Init runs, so that the grid finds this block inactive when it sets
    // itself up.
    Object().SetActive(false);
    Object().GetUp<BigBlocksGrid>()->Init();
}

void OfflineRoomDataButton::Enabled() {
    block->OnStartedScrollingToCenter.AddForNow(this, &OfflineRoomDataButton::ShowRoom);
}

void OfflineRoomDataButton::ShowRoom() const {
    if (RoomLoader::I) RoomLoader::I->LoadRoom(sceneName);
}

void OfflineRoomDataButton::StartMatchOffline() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->Match().IsNetworkGame = false;
    OfflineRoomData& room = dataService->OfflineRoom();
    // The general values come first, because the lines below replace single ones among them; the
    // other way round those would be lost.
    room.SetValues(RoomData(*dataService));
    room.sceneName = sceneName;
    room.SceneType = RoomThemes::TypeOf(sceneName);
    room.SetPlayersMax(players);
    room.SetPlayersMin(players);
    room.prizeMultiplier = prizeForPlayer;
    room.winPoints = room.WinScore = pointsToWin;
    room.Difficulty = Difficulty::Guru;
    room.Bet = room.prize = 0;
    room.offlineRoomId.clear();
    room.SetDominoType(dominoMatchType);
    room.IsRobot = true;
    // Returns before the current room, the colours or the buttons are touched, so the menu stays
    // usable behind the offer. With the bet set above, the question is about 0 chips.
    if (!dataService->User().CheckMoney(CurrencyType::DominoChips, room.Bet)) return OfferChips(room.Bet);
    dataService->Room().SetValues(room);
    ShowRoom();
    ColorfulUIData::I->SetRoomColors(sceneName);
    block->areButtonsBlocked = true;
    Start(TurnWheelOrShowAd());
}

Routine OfflineRoomDataButton::TurnWheelOrShowAd() {
    // A true answer from the wheel goes straight to the match, so no interstitial is asked for on
    // that way. Otherwise the loading waits in the callback.
    if (co_await TurnWheelBeforeMatch()) co_return LoadMatchmaking();
    Services::Get<IInterstitialService>()->DecideAndShowInterstitial(InterstitialSourceType::MatchRobot,
                                                                     &LoadMatchmaking);
}

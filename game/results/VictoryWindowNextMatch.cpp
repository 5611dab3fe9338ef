// The ways from the results to another match.
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/InterstitialService.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/minigames/side/WheelBeforeMatch.h"
#include "game/net/NetworkService.h"
#include "game/results/PlayAgain.h"
#include "game/results/VictoryRewardButton.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr float secondsToLeaveTable = 1;

bool WasInMenu(IDataService& data) {
    return data.Tutorial().Tutorial[TutorialType::FirstEnterMainMenu];
}

// Called after the wheel or as the callback of an interstitial, when the table may be gone; then
// nothing happens. As a free function it needs no window either.
void StartAgainAtTable() {
    if (OpenTable::Present()) OpenTable::Present()->ResetGame(true);
}

}

// The scratch button is not among these; its own handler switches it off.
void VictoryWindowPlayers::SetButtonsInteractable(bool isNow) {
    const Ref<Button> reward = victoryRewardButton->Object().Get<Button>();
    for (const Ref<Button>& button : {retryButton, bttnBanner, bttnWatchAd, reward})
        button->SetInteractable(isNow);
}

// --- Against whoever is there

void VictoryWindowPlayers::Reset() {
    SetButtonsInteractable(false);
    ResetAction();
}

void VictoryWindowPlayers::ResetAction() {
    const bool isOffline = OpenTable::Present()->IsOffline();
    // This way leads to LoadBestMatchAfterTutorial and not back to the present room, so the stake
    // of that room is not checked.
    if (!isOffline && !WasInMenu(*dataService)) return DecideAndInitPlayAgain();
    const int stake = isOffline ? dataService->OfflineRoom().Bet : dataService->Room().wager;
    if (dataService->User().CheckMoney(CurrencyType::DominoChips, stake)) {
        Start(ResetGame());
    } else {
        networkService->DisposeGameSocket(0);
        // Both outcomes of the offer end in EnableButtons, so the player has to tap again. In
        // OnYesPress, by contrast, the last callback goes straight on to the replay.
        const Callback<> tryAgain(this, &VictoryWindowPlayers::EnableButtons);
        PlayAgain::BuyMoreChips(stake, tryAgain, tryAgain);
    }
}

// Three ways lead on. Offline the same table is reset, after the wheel or an interstitial. A
// rematch replays at once. Any other online match leaves the table first, then comes the wheel or
// an ad, and then a new match.
Routine VictoryWindowPlayers::ResetGame() {
    windowService->HideNoAdsBanner();
    if (OpenTable::Present()->IsOffline()) {
        // A true result from the wheel takes the place of the ad, here and in the online case
        // below.
        if (co_await TurnWheelBeforeMatch()) co_return StartAgainAtTable();
        interstitialService->DecideAndShowInterstitial(InterstitialSourceType::PlayAgainRobot,
                                                       &StartAgainAtTable);
        co_return;
    }
    // Has to return before the socket is disposed of: a rematch goes on with the same opponent,
    // without wheel or ad.
    if (dataService->Match().isRematch) co_return OpenTable::Present()->InitReplay();
    networkService->DisposeGameSocket(0);
    {
        // The inner braces end the life of the cover after the wait, so it does not lie over the
        // wheel or the ad that follows.
        const LoadingCover cover({.showBack = false}); // it answers the tap
        co_await Seconds(secondsToLeaveTable);
    }
    if (co_await TurnWheelBeforeMatch()) {
        DecideAndInitPlayAgain();
    } else {
        ShowAdAndPlayAgain();
    }
}

// Who closes a whole video early can try again.
void VictoryWindowPlayers::ShowAdAndPlayAgain() {
    const Callback<> goOn(this, &VictoryWindowPlayers::DecideAndInitPlayAgain);
    // Stake and config decide which kind of ad is due. For an interstitial the service gets goOn
    // and decides by itself. For a whole video ShouldWatchAd is asked first, and if it says no the
    // match starts without an ad.
    if (!ShowAdsConditions::IsWholeVideoDue(dataService->Room().wager, dataService->RemoteConfig())) {
        interstitialService->DecideAndShowInterstitial(InterstitialSourceType::PlayAgain, goOn);
    } else if (interstitialService->ShouldWatchAd(InterstitialSourceType::PlayAgain)) {
        AdManagerBase::I->ShowRewardedVideo("OnlineNextMatch", goOn,
                                            {this, &VictoryWindowPlayers::EnableButtons},
                                            RewardAdSourceType::OnlineNextMatch);
    } else {
        goOn();
    }
}

// Who comes from his first match has not chosen a room yet.
void VictoryWindowPlayers::DecideAndInitPlayAgain() {
    if (WasInMenu(*dataService)) {
        OpenTable::Present()->InitPlayAgain(false);
    } else {
        MainManager::I->LoadBestMatchAfterTutorial();
    }
}

// --- Against the same opponent, who has offered it

void VictoryWindowPlayers::RematchFailed() {
    DialogManager::Instance->HideOpenedDialog(UniversalDialogType::Rematch);
}

void VictoryWindowPlayers::OnPlayerEnter(const SimplePlayerInfo& player) {
    // Opponents also enter during matchmaking, and OnYesPress raises this very event in that
    // state. Without the check the player would be offered a rematch again.
    if (Situation::PresentState() != GameState::Victory) return;
    // The lambda holds its own copy of the player, since the answer comes after this handler has
    // returned.
    DialogManager::Instance->ShowRematchDialog({this, [this, player] { OnYesPress(player); }},
                                               player.FirstName(), {this, &VictoryWindowPlayers::OnNoPress});
}

// The opponent sits there already, while others have still to answer. Who cannot pay for it declines once he
// has read where chips come from.
void VictoryWindowPlayers::OnYesPress(const SimplePlayerInfo& opponent) {
    const RoomData& room = dataService->Room();
    // Without a room there is nothing to replay in, so the dialog is just closed.
    if (room.GetCurrentRoomId().empty()) {
        RematchFailed();
    } else if (dataService->User().CheckMoney(CurrencyType::DominoChips, room.wager)) {
        InitReplay();
        // The state is read after InitReplay, which may have changed it. The opponent's entry was
        // already spent on the offer, so it is raised again for those who listen during
        // matchmaking.
        if (Situation::PresentState() == GameState::MatchMaking)
            networkService->OnPlayerEnter.Raise(opponent);
    } else {
        PlayAgain::BuyMoreChips(room.wager, {this, &VictoryWindowPlayers::OnNoPress},
                                {this, &VictoryWindowPlayers::InitReplay});
    }
}

void VictoryWindowPlayers::InitReplay() {
    DialogManager::Instance->HideOpenedDialog(UniversalDialogType::NextRoom);
    OpenTable::Present()->InitReplay();
}

// Reached from the dialog and also from the chips offer in OnYesPress. The refusal is sent and the
// challenge reset before the way back from the match begins.
void VictoryWindowPlayers::OnNoPress() {
    networkService->LeaveGameRejectRematch();
    dataService->Challenge().Reset();
    retryButton->Object().SetActive(false);
    MainManager::ReturnFromMatch();
}

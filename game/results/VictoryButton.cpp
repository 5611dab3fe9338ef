/*
 * Takes the player from a match back to the menu. Quit either leaves at once from the victory
 * screen or asks first, with a dialog that depends on the kind of match; both ways meet in
 * ClearOnlineGameDataAndLeave. That covers the screen, tells the server and starts LoadMainMenu,
 * which is handed the action to run in the menu: uncover it, show an interstitial, or play the
 * rewarded video. The flags set in Quit and RewardPressed decide which of them it is.
 */
#include "game/results/VictoryButton.h"

#include "engine/scene/Clock.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/InterstitialService.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/goods/Reward.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/net/NetworkService.h"
#include "game/results/LostStake.h"
#include "game/rewards/EffectManager.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr double longestReport = 3; // seconds that the player waits for the server to take his result

// --- What happens in the menu

void ShowChips(int chips) {
    MainManager::UncoverMenu();
    const RewardItem won(StoreBuyableItem::DominoChips, chips);
    if (EffectManager::I) EffectManager::I->ShowRewards({&won});
}

// Its chips are a part of the stake that he has left behind.
void ShowLeaverVideo(SceneType room, int chips) {
    // The same bound as in LostStake::ChipsForLeaver, so that the video's source fits the amount
    // offered.
    const bool isLow = room < SceneType::SportsBar;
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    const auto claim = [=] { network->WinDominoChips(chips, CurrencyFlowPlace::MatchResultRefund); };
    // The callbacks are bound to the ad manager and the network service, not to the button, which
    // belongs to the match that was left.
    ads->ShowRewardedVideo(isLow ? "LeaverMatchLow" : "LeaverMatchHigh", {&*ads, [=] { ShowChips(chips); }},
                           &MainManager::UncoverMenu,
                           isLow ? RewardAdSourceType::LeaverMatchLow : RewardAdSourceType::LeaverMatchHigh,
                           {network.Get(), claim});
}

}

void VictoryButton::Fields(FieldList& f) {
    f.Action("Quit", &VictoryButton::Quit);
}

void VictoryButton::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    interstitialService = Services::Get<IInterstitialService>();
}

void VictoryButton::Quit(bool isVictoryScreen) {
    if (hasLeft) return; // the menu is on its way
    // Clears what an earlier dialog may have set, if the player cancelled it and presses again.
    isLeavingFromTheMatch = isRewardPressed = false;
    if (isVictoryScreen) return ClearOnlineGameDataAndLeave(true);
    DialogManager& dialogs = *DialogManager::Instance;
    const Callback<> yes(this, &VictoryButton::YesPressed);
    if (dataService->Room().isTournament) return dialogs.ShowTournamentLeaveAfterStartDialog(yes, {});
    if (dataService->Match().isTutorial) return dialogs.ShowTutorialLeaveDialog(yes, {});
    // Set only for an ordinary match: leaving a tournament, a tutorial or the victory screen leads
    // to the menu without an advertisement.
    isLeavingFromTheMatch = true;
    const bool hasVideo = AdManagerBase::I && !Situation::LostConnectionMain();
    // Kept in a member, so that the video later pays the amount that the dialog has named.
    chipsOfVideo = hasVideo ? LostStake::ChipsForLeaver(*dataService) : 0;
    const Callback<> reward(this, &VictoryButton::RewardPressed);
    // An empty reward callback stands for a dialog without the offer.
    dialogs.ShowMatchLeaveDialog(yes, {}, chipsOfVideo > 0 ? reward : Callback<>());
}

void VictoryButton::RewardPressed() {
    isRewardPressed = true;
    YesPressed();
}

void VictoryButton::YesPressed() {
    TutorialData& tutorial = dataService->Tutorial();
    if (dataService->Match().isTutorial && tutorial.IsNeedToSendTutorialAnalytics())
        AnalyticsManager::TutorialGameSkippedEvent();
    tutorial.Tutorial.Set(TutorialType::FirstEnterMainMenu, true);
    ClearOnlineGameDataAndLeave(false);
}

// The server is told, and not waited for.
void VictoryButton::ClearOnlineGameDataAndLeave(bool isVictoryScreen) {
    // From now on Quit does nothing, so a second press cannot leave twice.
    hasLeft = true;
    OpenTable::Present()->EndForLeaver();
    Services::Get<ILoadingCoverService>()->Show(true);
    // The room id has to be read before the room data is removed below.
    networkService->LeaveGameViaDoor({}, dataService->Room().GetCurrentRoomId());
    if (isVictoryScreen && !Situation::LostConnectionGame()) {
        dataService->Challenge().Reset();
        RoomData::RemoveGameData();
        RoomData::RemoveRoomData();
    }
    if (dataService->Match().isTutorial) MainManager::I->OnTutorialSkipped();
    // WhenInMenu is evaluated here, before the routine starts, and the routine runs on the
    // MainManager.
    MainManager::I->Start(LoadMainMenu(WhenInMenu())); // whatever becomes of this button
}

// Chooses by the flags what follows the loading. Each way leads to MainManager::UncoverMenu,
// directly or after the advertisement; a new one must do so too, or the menu stays covered.
Callback<> VictoryButton::WhenInMenu() const {
    if (!isLeavingFromTheMatch) return &MainManager::UncoverMenu;
    if (isRewardPressed) {
        // Room and chips are copied now, since the match is ended before this runs.
        return {networkService.Get(), [room = dataService->Room().SceneType, chips = chipsOfVideo] {
                    ShowLeaverVideo(room, chips);
                }};
    }
    return {networkService.Get(), [interstitials = interstitialService] {
                interstitials->DecideAndShowInterstitial(InterstitialSourceType::LeaveMatch,
                                                         &MainManager::UncoverMenu);
            }};
}

// How a match of Draw or Block has ended, the server hears from here. Without an answer it is told again
// later.
Routine VictoryButton::LoadMainMenu(Callback<> whenInMenu) {
    SoundManager::I->RestoreSoundsAndMusic();
    // A match of AllFive has no such report and goes on without waiting.
    if (dataService->OfflineRoom().DominoType() != DominoMatchType::AllFive) {
        const AsyncResult<bool> isKnown = networkService->FinishDrawOrBlockMatch(false);
        const double end = Clock::RealTime() + longestReport;
        // Ends with the answer or after three seconds, whichever is first: an answer after one
        // second lets the player go then, and a silent server cannot hold him longer than three.
        co_await Until([=] { return !isKnown.IsPending() || Clock::RealTime() >= end; });
    }
    MatchStartConfig::End(*dataService);
    MainManager::ReturnFromMatch(whenInMenu);
}

/*
 * Waits for a profile update, brings this device and the server into line on whether the player
 * has voted, and if neither knows of a vote, gets ready to ask him. Init stores the wins he starts
 * from and the wins he has to add; a loaded main menu then starts a routine that waits for open
 * dialogs to go and compares his wins with the sum of both. Agreeing ends the asking, while
 * putting it off raises the number to add.
 */
#include "game/results/opinion/RateUsCall.h"

#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/results/opinion/RateUsKeys.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr std::string_view winsStartKey = "rateUsWinsStartKey";     // that he had when this began
constexpr std::string_view winsCounterKey = "rateUsWinsCounterKey"; // and has to add until he is asked
constexpr int noVoteMultipler = 2;

void KeepFirst(std::string_view key, int value) {
    if (!Preferences::Has(key)) Preferences::SetWhole(key, value);
}

}

void RateUsCall::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    if (networkService) networkService->OnProfileInfoUpdate.Add(this, &RateUsCall::Init);
}

void RateUsCall::Init() {
    // Goes first, so that later profile updates don't hook up the menu a second time.
    networkService->OnProfileInfoUpdate.Remove(this, &RateUsCall::Init);
    const bool isVotedOnClient = Preferences::Whole(RateUsKeys::isVoted) == 1;
    const bool isVotedOnServer = dataService->User().rateUs;
    if (isVotedOnServer) Preferences::SetWhole(RateUsKeys::isVoted, 1);
    if (isVotedOnClient && !isVotedOnServer) OverrideServerValue();
    if (isVotedOnClient || isVotedOnServer || !MainManager::I) return;

    // Both are written only when absent, so a new start of the game neither moves the starting
    // point nor undoes a doubled counter.
    KeepFirst(winsStartKey, dataService->User().gamesAmount.wins);
    KeepFirst(winsCounterKey, dataService->RemoteConfig().RateUsWins);
    MainManager::I->OnPostLoadMainMenu.Add(this, &RateUsCall::CallRateUsDialog);
}

// Who has only been to the store has given no stars here.
void RateUsCall::OverrideServerValue() {
    if (!Preferences::Has(RateUsKeys::stars)) return;
    const int stars = static_cast<int>(Preferences::Whole(RateUsKeys::stars));
    const std::string reason = Preferences::Text(RateUsKeys::reason);
    networkService->SendRateUsValue(stars, reason);
    AnalyticsManager::RateUs(stars, reason);
}

void RateUsCall::CallRateUsDialog() {
    // A menu that loads again while the routine still waits doesn't start a second one.
    if (!asking) asking = Start(AskOnceFree());
}

// What the menu has to tell comes first, such as a new level.
Routine RateUsCall::AskOnceFree() {
    co_await Until(
        [] { return !DialogManager::Instance || !DialogManager::Instance->CheckOpenDialogsExists(); });
    // The player may have left the menu during the wait, so the state is read only now.
    const bool isInMenu = Situation::PresentState() == GameState::MainMenu;
    if (!isInMenu || !CheckRateUsWinsCountPlenty(dataService->User().gamesAmount.wins)) co_return;
    AnalyticsManager::RateUsShown();
    Services::Get<WindowService>()->ShowRateUsView({this, &RateUsCall::RateUsNow},
                                                   {this, &RateUsCall::RateUsLater});
}

// With 12 wins at the start and 5 to add he is asked at 17. Once he has put it off the 5 becomes
// 10, and he is asked at 22.
bool RateUsCall::CheckRateUsWinsCountPlenty(int winsCount) const {
    return winsCount >= Preferences::Whole(winsStartKey) + Preferences::Whole(winsCounterKey);
}

void RateUsCall::RateUsNow() {
    // The stored vote is looked at only in Init, so without this the menu could ask again before
    // the next start.
    MainManager::I->OnPostLoadMainMenu.Remove(this, &RateUsCall::CallRateUsDialog);
    Preferences::SetWhole(RateUsKeys::isVoted, 1);
    OverrideServerValue();
}

void RateUsCall::RateUsLater() {
    AnalyticsManager::RateUsLater();
    Preferences::SetWhole(winsCounterKey, Preferences::Whole(winsCounterKey) * noVoteMultipler);
}

/*
 * Runs the search for opponents as the player sees it: ShowWindow picks the tab for two or four
 * players and prepares it, then network events seat the opponents and announce the match. Most
 * methods work on currentTab, so ShowWindow has to come first; CloseMatchmaking drops the tab
 * again. For a match without a server, the caller waits on a result that completes when the tab's
 * chip animation is over.
 */
#include "game/menu/MatchmakingWindow.h"

#include "engine/scene/SceneObject.h"
#include "game/ads_analytics/AnalyticsHelper.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/ChallengeData.h"
#include "game/data/IDataService.h"
#include "game/data/RoomData.h"
#include "game/menu/MatchmakingWindowTab.h"
#include "game/net/NetworkService.h"
#include "game/ui/theme/BlinkAnimation.h"

void MatchmakingWindow::Fields(FieldList& f) {
    f("twoPlayers", twoPlayers);
    f("fourPlayers", fourPlayers);
}

// Without a tab nothing can be in flight, so the answer is true before the first search and after
// CloseMatchmaking.
bool MatchmakingWindow::DoneMoving() const {
    return !currentTab || !currentTab->isCurrencyMoving;
}

void MatchmakingWindow::ShowWindow(const Search& newSearch) {
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->IgnoreRoomIsReady = false;
    if (MainManager::I) MainManager::I->SetState(GameState::MatchMaking);
    if (AnalyticsManager::I) AnalyticsManager::I->helper->OnMatchmakingOpen(newSearch.isOffline);
    search = newSearch;
    matchStart = false;
    // Three players already take the large tab; two or fewer take the small one.
    currentTab = search.playerCount > 2 ? fourPlayers : twoPlayers;
    twoPlayers->Object().SetActive(currentTab == twoPlayers);
    fourPlayers->Object().SetActive(currentTab == fourPlayers);
    currentTab->SetPrizeText(search.prize);
    currentTab->Reset();
    // Comes last, so the window appears with its tab already chosen, the prize set and the seats
    // cleared.
    Object().SetActive(true);
}

void MatchmakingWindow::HideWindow() {
    Object().SetActive(false);
}

// Goes further than HideWindow: it also drops the tab, resets the challenge and room data, and has
// the network service ignore a room that becomes ready from now on. ShowWindow lifts that again.
void MatchmakingWindow::CloseMatchmaking() {
    if (const Ref<NetworkService> network = Services::Get<NetworkService>())
        network->IgnoreRoomIsReady = true;
    HideWindow();
    currentTab = nullptr;
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->Challenge().Reset();
    dataService->Room().Reset();
}

Routine MatchmakingWindow::CurrencyAnimationForLocalMatch(AsyncResult<> result) {
    // Kept so that Disabled can cancel it when the window goes away before the chips have landed;
    // otherwise whoever awaits the result could wait forever.
    animation = result;
    co_await currentTab->Show();
    result.Complete();
}

void MatchmakingWindow::SeatPlayer(const SimplePlayerInfo& player) {
    currentTab->AddPlayer(player);
    currentTab->HideCrossButton();
}

// The two flags of the event make no difference here; the signature only has to fit OnMatchStart.
void MatchmakingWindow::StartMatch(bool, bool) {
    matchStart = true;
    currentTab->cup->Pulse();
}

void MatchmakingWindow::Enabled() {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    if (!network) return;
    network->OnPlayerEnter.AddForNow(this, &MatchmakingWindow::SeatPlayer);
    network->OnMatchStart.AddForNow(this, &MatchmakingWindow::StartMatch);
}

void MatchmakingWindow::Disabled() {
    animation.Cancel();
}

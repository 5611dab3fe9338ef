#include "game/menu/MatchmakingWindow.h"

#include "engine/scene/SceneObject.h"
#include "game/core/Services.h"
#include "game/data/ChallengeData.h"
#include "game/data/IDataService.h"
#include "game/data/RoomData.h"
#include "game/menu/MatchmakingWindowTab.h"

void MatchmakingWindow::Fields(FieldList& f) {
    f("twoPlayers", twoPlayers);
    f("fourPlayers", fourPlayers);
}

bool MatchmakingWindow::DoneMoving() const {
    return !currentTab || !currentTab->isCurrencyMoving;
}

void MatchmakingWindow::ShowWindow(const Search& newSearch) {
    search = newSearch;
    matchStart = false;
    currentTab = search.playerCount > 2 ? fourPlayers : twoPlayers;
    twoPlayers->Object().SetActive(currentTab == twoPlayers);
    fourPlayers->Object().SetActive(currentTab == fourPlayers);
    currentTab->SetPrizeText(search.prize);
    currentTab->Reset();
    Object().SetActive(true);
}

void MatchmakingWindow::HideWindow() {
    Object().SetActive(false);
}

void MatchmakingWindow::CloseMatchmaking() {
    HideWindow();
    currentTab = nullptr;
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->Challenge().Reset();
    dataService->Room().Reset();
}

Routine MatchmakingWindow::CurrencyAnimationForLocalMatch(AsyncResult<> result) {
    animation = result;
    co_await currentTab->Show();
    result.Complete();
}

void MatchmakingWindow::Disabled() {
    animation.Cancel();
}

/*
 * Holds the steps that lead a player from the menu to a table, on the server or against bots. For
 * a server match the caller opens the matchmaking window, waits in WaitForServerMatch and then
 * calls BeginServerMatch. For bots, WaitForLocalTable does the opening and loading itself and
 * leaves EndMatchmaking to its caller. Both ways share the one matchmaking window and the hub's
 * state, which goes from Loading to Game.
 */
#include "game/core/TableEntrance.h"

#include "engine/services/IPhone.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/OfflineTable.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/services/ISceneLoadService.h"
#include "game/services/Services.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

#include <cmath>

namespace {

constexpr float secondsAtNewTable = 1;

// Chooses between the two layouts of the matchmaking window: 2 players give true, 3 or 4 give
// false.
bool IsForTwo(int playersCount) {
    return playersCount < 3;
}

}

AsyncResult<> LoadTable() {
    const AsyncResult<> isLoaded;
    // The same result goes to the loader and back to the caller, who can wait on it for the scene.
    Services::Get<ISceneLoadService>()->Load(Constants::SceneName::Match, isLoaded);
    return isLoaded;
}

void LeaveForTable() {
    Services::Get<IPhone>()->KeepAwake(true);
    MainManager::I->SetState(GameState::Loading);
}

MatchmakingWindow& Matchmaking() {
    return *DialogManager::Instance->matchmakingWindowA;
}

void OpenMatchmaking(const RoomData& room, bool isChallenge) {
    const int players = room.PlayersMin();
    // Rounded up to whole chips: a multiplier of 1.75 for 2 players makes 3.5 and is shown as 4.
    const float prize = std::ceil(room.prizeMultiplier * static_cast<float>(players));
    MainMenuWindowsInfo::OpenMatchmaking(IsForTwo(players), isChallenge, false, static_cast<int>(prize));
}

RoutineOf<bool> WaitForServerMatch() {
    const Ref<MatchmakingWindow> search = &Matchmaking();
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    const auto hasBegun = [=] {
        // Awaited table information means the match is already under way, so the animation is not
        // waited for. Otherwise the start must have been announced and the window's movement be
        // over.
        return network->IsAwaitingTableInfo() || (search->matchStart && search->DoneMoving());
    };
    co_await Until([=] { return !search->IsActive() || hasBegun(); });
    // Cleared even if the search was given up, or the next search would take the old start for its
    // own.
    search->matchStart = false;
    co_return search->IsActive();
}

void BeginServerMatch() {
    EndMatchmaking();
    Level::I->InitLevel();
    // When table information is still to come, that sets up the table instead, and starting the
    // match here as well would do it twice.
    if (!Services::Get<NetworkService>()->IsAwaitingTableInfo()) Level::I->OnMatchStart(true, false);
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
}

Routine WaitForLocalTable(int playersCount) {
    LeaveForTable();
    Services::Get<NetworkService>()->ReleaseGameSocket(); // that of a match which was left
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    SoundManager::I->SetMusic(dataService->Room().SceneType);
    // All fives gets its bots here in any case, the other kinds only if the room is one for
    // robots.
    if (dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive ||
        dataService->OfflineRoom().IsRobot)
        SeatLocalBots(*dataService);
    const float prize = dataService->OfflineRoom().prizeMultiplier * static_cast<float>(playersCount);
    MainMenuWindowsInfo::OpenMatchmaking(IsForTwo(playersCount), static_cast<int>(prize), true);
    // From here on nothing depends on the server.
    DialogManager::Instance->HideLoading();
    DialogManager::Instance->HideOpenedDialog(UniversalDialogType::WarningNoInternet);
    // The matchmaking window is already open by now and covers the change of scene.
    co_await LoadTable();
    co_await Seconds(secondsAtNewTable);
}

void EndMatchmaking() {
    MainManager::I->SetState(GameState::Game);
    Matchmaking().HideWindow();
    // Reports a success, so a search that was broken off must not end through here.
    AnalyticsManager::I->helper->OnMatchmakingEnd(ResultType::Successful);
}

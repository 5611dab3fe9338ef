#include "game/core/TableEntrance.h"

#include "engine/services/IPhone.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/services/ISceneLoadService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/OfflineTable.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <cmath>
#include <utility>

namespace {

constexpr float secondsAtNewTable = 1;

bool IsForTwo(int playersCount) {
    return playersCount < 3;
}

}

AsyncResult<> LoadTable() {
    const AsyncResult<> isLoaded;
    Services::Get<ISceneLoadService>()->Load(Constants::SceneName::Match, isLoaded);
    return isLoaded;
}

void LeaveForTable() {
    Services::Get<IPhone>()->KeepAwake(true);
    MainManager::I->SetState(GameState::Loading);
}

void TakeRoom(RoomData& room, const RoomFromServerData& offered) {
    room.sceneName = offered.name;
    room.SceneType = RoomThemes::TypeOf(offered.name);
    room.wager = offered.wager;
    room.winPoints = offered.pointsToWinAmount;
    room.prizeMultiplier = offered.prizeMultiplier;
    room.SetPlayersMin(offered.neededPlayersAmount);
    room.SetPlayersMax(offered.neededPlayersAmount);
}

void PrepareServerMatch(IDataService& dataService) {
    dataService.OfflineRoom().IsRobot = false;
    dataService.OfflineRoom().SetDominoType(DominoMatchType::AllFive);
    dataService.Match().MatchConfig = {MatchStartConfig::MatchType::ServerAllFive};
    dataService.Match().IsNetworkGame = true;
    dataService.Match().SetRevenge(false);
}

MatchmakingWindow& Matchmaking() {
    return *DialogManager::Instance->matchmakingWindowA;
}

void OpenMatchmaking(const RoomData& room, bool isChallenge) {
    const int players = room.PlayersMin();
    const float prize = std::ceil(room.prizeMultiplier * static_cast<float>(players));
    MainMenuWindowsInfo::OpenMatchmaking(IsForTwo(players), isChallenge, false, static_cast<int>(prize));
}

RoutineOf<bool> WaitForServerMatch() {
    const Ref<MatchmakingWindow> search = &Matchmaking();
    co_await Until([=] { return !search->IsActive() || (search->matchStart && search->DoneMoving()); });
    co_return search->IsActive() && std::exchange(search->matchStart, false);
}

Routine WaitForLocalTable(int playersCount) {
    LeaveForTable();
    Services::Get<NetworkService>()->ReleaseGameSocket(); // that of a match which was left
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    SoundManager::I->SetMusic(dataService->Room().SceneType);
    if (dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive ||
        dataService->OfflineRoom().IsRobot)
        SeatLocalBots(*dataService);
    const float prize = dataService->OfflineRoom().prizeMultiplier * static_cast<float>(playersCount);
    MainMenuWindowsInfo::OpenMatchmaking(IsForTwo(playersCount), static_cast<int>(prize), true);
    // From here on nothing depends on the server.
    DialogManager::Instance->HideLoading();
    DialogManager::Instance->HideOpenedDialog(UniversalDialogType::WarningNoInternet);
    co_await LoadTable();
    co_await Seconds(secondsAtNewTable);
}

void EndMatchmaking() {
    MainManager::I->SetState(GameState::Game);
    Matchmaking().HideWindow();
    AnalyticsManager::I->helper->OnMatchmakingEnd(ResultType::Successful);
}

void PrepareTutorialRoom(IDataService& dataService) {
    dataService.RoomsCollection().SetPlayerCount(2);
    dataService.Room().SetPlayersMin(2);
    dataService.Room().SetPlayersMax(2);
    OfflineRoomData& room = dataService.OfflineRoom();
    room.SetDominoType(DominoMatchType::AllFive);
    room.IsRobot = false;
    room.Difficulty = Difficulty::Guru;
    room.Bet = room.wager = 0;
    room.SetPlayersMin(2);
    room.SetPlayersMax(2);
    room.WinScore = 50;
    room.prizeMultiplier = 50;
    ColorfulUIData::I->SetRoomColors(dataService.Settings().GameplayConstants.TutorialSceneName);
}

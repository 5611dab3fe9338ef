#include "game/core/TableEntrance.h"

#include "game/ads_analytics/AnalyticsHelper.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/core/Constants.h"
#include "game/core/ISceneLoadService.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/RoomsCollection.h"
#include "game/data/SettingsData.h"
#include "game/menu/MatchmakingWindow.h"
#include "game/ui/ColorfulUIData.h"
#include "game/ui/DialogManager.h"

AsyncResult<> LoadTable() {
    const AsyncResult<> isLoaded;
    Services::Get<ISceneLoadService>()->Load(Constants::SceneName::Match, isLoaded);
    return isLoaded;
}

bool IsForTwo(const RoomData& room) {
    return room.PlayersMin() < 3;
}

MatchmakingWindow& Matchmaking() {
    return *DialogManager::Instance->matchmakingWindowA;
}

Routine WaitForServerMatch() {
    co_await Until([] { return Matchmaking().matchStart && Matchmaking().DoneMoving(); });
    Matchmaking().matchStart = false;
}

void EndMatchmaking() {
    MainManager::I->SetState(GameState::Game);
    Matchmaking().HideWindow();
    AnalyticsManager::I->helper->OnMatchmakingEnd(ResultType::Successful);
}

void PrepareTutorialRoom(IDataService& dataService) {
    dataService.RoomsCollection().SetPlayerCount(2);
    OfflineRoomData& room = dataService.OfflineRoom();
    room.Difficulty = Difficulty::Guru;
    room.Bet = room.wager = 0;
    room.SetPlayersMin(2);
    room.SetPlayersMax(2);
    room.WinScore = 50;
    room.prizeMultiplier = 50;
    ColorfulUIData::I->SetRoomColors(dataService.Settings().GameplayConstants.TutorialSceneName);
}

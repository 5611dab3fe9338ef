/*
 * Brings a match from its config to the table. Enter() begins the maintenance watch, applies the
 * config to the data service and lets the hub run one routine: for the tutorial, a local match or
 * a server match. The routines share the data service, and the local and server ones go through
 * matchmaking before the match begins. The handle of those two stays in start, by which Exit() and
 * Dispose() stop a start that is still under way.
 */
#include "game/core/states/MatchState.h"

#include "engine/net/Url.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/OfflineTable.h"
#include "game/match/StartRoomHttpStringParser.h"
#include "game/match/level/Level.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/EmptyHttpApi.h"
#include "game/net/http/HttpProvider.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <algorithm>
#include <fmt/format.h>

namespace {

const EngineLog& logger = LogProvider::GetLogger("MatchState");

}

MatchState::MatchState(IGameStateMachine& gameStateMachine) : maintenanceWatch(gameStateMachine, logger) {}

void MatchState::Enter(MatchStartConfig config) {
    logger.Info("Enter");
    maintenanceWatch.Begin();
    dataService = Services::Get<IDataService>();
    // Comes before the routines start, since RunServer() gets no config and reads its room from
    // the data service.
    config.Begin(*dataService);
    MainManager& hub = *MainManager::I; // with which the start ends when the game restarts
    switch (config.matchType) {
    case MatchStartConfig::MatchType::TutorialAllFive: hub.Start(RunTutorial(config)); break; // never stopped
    case MatchStartConfig::MatchType::LocalAllFive:
    case MatchStartConfig::MatchType::LocalDrawBlock: start = hub.Start(RunLocal(config)); break;
    case MatchStartConfig::MatchType::ServerAllFive: start = hub.Start(RunServer()); break;
    }
    hub.HideNoAdsBanner(false);
}

void MatchState::Exit() {
    Stop(start);
    maintenanceWatch.End();
    logger.Info("Exit");
}

void MatchState::Dispose() {
    Stop(start);
    maintenanceWatch.End();
    logger.Info("Dispose");
}

Routine MatchState::RunTutorial(MatchStartConfig config) {
    Services::Get<ILoadingCoverService>()->ShowNow();
    Services::Get<NetworkService>()->ReleaseGameSocket();
    dataService->Match().isNew = true;
    MainManager::I->SetState(GameState::Game);
    ColorfulUIData::I->SetRoomColors(config.room.name);
    SoundManager::I->SetMusic(dataService->Room().SceneType);

    co_await LoadTable();
    Level::I->SetupMatch(config);
    // The cover has been up since the first line and goes only now, so the player does not see the
    // table before the match is set up.
    Services::Get<ILoadingCoverService>()->Hide(0);
}

Routine MatchState::RunLocal(MatchStartConfig config) {
    logger.Info("RunLocal");
    LeaveForTable(); // nothing in the menu calls him elsewhere while the server chooses his opponents
    if (config.matchType == MatchStartConfig::MatchType::LocalDrawBlock) co_await StartRoom(config);
    co_await WaitForLocalTable(dataService->OfflineRoom().PlayersMin());
    co_await Matchmaking().CurrencyAnimationForLocalMatch({});
    EndMatchmaking();
    // Comes last, after the table is ready, the currency animation has run and matchmaking has
    // ended.
    Level::I->SetupMatch(config);
}

// A room of Draw or Block on the server, for the report of the result. Without it the match is played all the
// same, for nothing.
Routine MatchState::StartRoom(MatchStartConfig config) {
    const LoadingCover cover; // until the player sees who comes
    // Emptied before the request, so that no players of an earlier match are left when the answer
    // or the robots come.
    dataService->Match().players.clear();
    // The three values are encoded, since a character such as & in one of them would otherwise
    // split the query.
    const std::string url =
        fmt::format("{}v1/start-room?templateId={}&userId={}&token={}",
                    Services::Get<SettingsDataMock>()->actualServerUrl, Url::Encode(config.room._id),
                    Url::Encode(dataService->User().userId), Url::Encode(SocialWrapperBase::GetToken()));
    const Own<HttpProvider> provider = Make<HttpProvider>(
        std::make_unique<StartRoomHttpApi>(url), std::make_unique<StartRoomHttpStringParser>(*dataService));
    // A true result ends the routine here. Otherwise the config is applied anew in its free form
    // and robots take the seats, so RunLocal() can go on either way.
    if (co_await provider->Request()) co_return;
    config.ForFree().Begin(*dataService);
    SeatLocalBots(*dataService);
}

Routine MatchState::RunServer() {
    logger.Info("RunServer");
    const RoomData& room = dataService->Room();
    RoomLoader::I->LoadRoom(room.sceneName);
    ColorfulUIData::I->SetRoomColors(room.sceneName);
    SoundManager::I->SetMusic(room.SceneType);
    LeaveForTable();
    OpenMatchmaking(room);
    // Sent before the table loads, so the choice of the room need not wait for that.
    Services::Get<NetworkService>()->ChooseRoom();

    co_await LoadTable();
    // When the wait yields false, the routine ends without beginning a match.
    if (co_await WaitForServerMatch()) BeginServerMatch();
}

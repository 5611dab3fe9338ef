// How the hub brings a player to a table, for all matches but the ordinary ones on the server.

#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/services/IPhone.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/TableEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MatchState.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/scenery/GameAnimationCameraBehavior.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/DialogBack.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("MainManager");

constexpr double longestWaitForTables = 10; // of a tournament

void HideBigLoading() {
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
}

// Back into a running match. The level is set up only once the table is there, and both loading
// screens stay until that is done.
Routine ReturnToMatchServer(MainManager& hub) {
    Services::Get<IPhone>()->KeepAwake(true);
    co_await LoadTable();
    hub.SetState(GameState::Game);
    Level::I->InitLevel();
    DialogManager::Instance->HideLoading();
    HideBigLoading();
}

Routine EnterServerMatch() {
    co_await LoadTable();
    // No match begins if the wait for the server ends without one.
    if (co_await WaitForServerMatch()) BeginServerMatch();
}

// The matchmaking ends only after the level is set up. From then on a lost connection must no
// longer stop the loading, so the handler goes last.
Routine StartMatchLocal(MainManager& hub, int playersCount) {
    co_await WaitForLocalTable(playersCount);
    co_await Matchmaking().CurrencyAnimationForLocalMatch({});
    Level::I->InitLevel();
    EndMatchmaking();
    HideBigLoading();
    hub.OnLostConnectionMain.Remove(&hub, &MainManager::StopLoadingGameSceneByDisconnect);
}

// Unless the player has turned back meanwhile.
Routine DoStartTutorial(MainManager& hub) {
    if (const Ref<MainMenuManager> menu = MainMenuManager::I) menu->menuHistory->SetCameraAtTable();
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->ShowLoading();
    ColorfulUIData::I->SetRoomColors(hub.dataService->Settings().GameplayConstants.TutorialSceneName);
    const Ref<RoomLoader> place = RoomLoader::I;
    // Ends on either outcome: the room is loaded, or there is no current name left to wait for.
    co_await Until([=] { return place->IsLoaded() || place->CurrentName().empty(); });
    if (!place->IsLoaded()) co_return HideBigLoading();
    IDataService& data = *hub.dataService;
    // The match is set in the data before the loading of the table for two starts.
    MatchStartConfig::LessonAgain(data.Settings().GameplayConstants).Begin(data);
    hub.LoadGameSceneLocal(2);
}

// Shared by both ways into a tournament. The set-up waits for the table and then for the end of
// that frame, and the lobby state comes last, after the level has been given its match.
Routine SetUpTournament(MainManager& hub) {
    LeaveForTable();
    co_await LoadTable();
    co_await EndOfFrame();
    Level::I->SetupMatch(MatchStartConfig::Last(*hub.dataService));
    hub.SetState(GameState::TournamentsLobby);
}

// From the dark.
Routine LoadGameSceneAsyncTournament(MainManager& hub) {
    co_await RealSeconds(DialogBack::secondsIn);
    co_await SetUpTournament(hub);
    Scenes::Add("TournamentInfo");
    Level::I->HideUI();
}

// To the player's match, or between two matches to the bracket, whichever the server tells of.
Routine ReturnToTournament(MainManager& hub) {
    co_await SetUpTournament(hub);
    hub.networkService->AppendGameServer(true);
    const Ref<NetworkService> network = hub.networkService;
    const auto isAtTable = [network] {
        return MainManager::PresentState() != GameState::TournamentsLobby || network->IsAwaitingTableInfo();
    };
    const double end = Clock::Time() + longestWaitForTables;
    // Three things end this: the player's own table, news of the tournament's tables, or ten
    // seconds gone. Started at 40, it gives up at 50.
    co_await Until(
        [=] { return isAtTable() || Level::I->CurrentTournamentTablesState || Clock::Time() >= end; });
    // Asked again, as the wait may have ended for another reason. Without a table the bracket is
    // shown, also after the time has run out.
    if (!isAtTable()) Scenes::Add("TournamentInfo");
    HideBigLoading();
}

Routine DoLoadTournamentMatch(Ref<SceneObject> tournamentScreen) {
    Level::I->HideUI();
    // Only hidden at first, and destroyed at the end. If it has vanished before that, the routine
    // knows that it is out of date.
    tournamentScreen->SetActive(false);
    MainMenuWindowsInfo::OpenTournamentMatchmaking();
    const Ref<GameAnimationCameraBehavior> camera =
        Camera::Main()->Object().Get<GameAnimationCameraBehavior>();
    camera->StartSetSceneViewIdle();
    co_await NextFrame();
    camera->StartMoveOverTable();
    // Also ends if the camera goes away.
    co_await While([=] { return camera && camera->InTransition(); });
    if (!tournamentScreen) co_return; // the opponent has left at once, and the next one shows
    Matchmaking().HideWindow();
    Level::I->ShowUI();
    tournamentScreen->Destroy();
}

}

// --- Matches on the server

void MainManager::StartMatch(const MatchStartConfig& match) {
    gStateMachine->Enter<MatchState>(match);
}

void MainManager::LoadGameScene(RoomData& info, bool isFast) {
    // Without the main line nobody sets out for a table, unless he is in a match already.
    if (lostConnectionMain && !IsInMatch()) {
        DialogManager::Instance->HideLoading();
        SetLostConnectionModeMain();
        return;
    }
    // Taken off first so that it is there once, however often a table is loaded.
    OnLostConnectionMain.Remove(this, &MainManager::StopLoadingGameSceneByDisconnect);
    OnLostConnectionMain.Add(this, &MainManager::StopLoadingGameSceneByDisconnect);
    // A fast return goes to the tournament or to the running table. Of the others, a challenge
    // opens its search here, and the rest go through the match state, for which no
    // loadSceneRoutine is started here.
    if (isFast && info.isTournament) {
        loadSceneRoutine = Start(ReturnToTournament(*this));
    } else if (isFast) {
        loadSceneRoutine = Start(ReturnToMatchServer(*this));
    } else if (dataService->Match().IsChallenge) {
        LeaveForTable();
        OpenMatchmaking(info, true);
        networkService->OnMatchMakingOpened();
        loadSceneRoutine = Start(EnterServerMatch());
    } else {
        StartMatch(MatchStartConfig::Last(*dataService));
    }
}

void MainManager::LoadGameSceneFast(RoomData& roomData) {
    // The state is set before anything loads, and the room is asked for before the routine that
    // waits for the table begins.
    SetState(GameState::LoadingFastGame);
    ColorfulUIData::I->SetRoomColors(roomData.sceneName);
    SoundManager::I->SetMusic(RoomLoader::I->GetSceneTypeByRoomName(roomData.sceneName), true);
    RoomLoader::I->LoadRoom(roomData.sceneName);
    LoadGameScene(roomData, true);
}

void MainManager::LoadGameSceneChallenge(RoomData& roomData) {
    RoomLoader::I->LoadRoom(roomData.sceneName);
    LoadGameScene(roomData, false);
}

void MainManager::StartMatchServer(RoomData& info, const ChooseRoomData& chooseData) {
    LeaveForTable();
    OpenMatchmaking(info);
    DialogManager::Instance->HideLoading();
    // The room is chosen once the search is open, and the routine then waits for the server's
    // match.
    networkService->ChooseRoom(chooseData);
    Start(EnterServerMatch());
}

void MainManager::StopLoadGameScene() {
    Stop(loadSceneRoutine);
}

void MainManager::StopLoadingGameSceneByDisconnect() {
    // In a match the handler stays on; it comes off at the first loss outside one.
    if (IsInMatch()) return;
    OnLostConnectionMain.Remove(this, &MainManager::StopLoadingGameSceneByDisconnect);
    // With nothing being loaded there is nothing to stop, and WaitAndDecide tells the player after
    // this event anyway.
    if (!loadSceneRoutine) return;
    Stop(loadSceneRoutine);
    DialogManager::Instance->HideLoading();
    SetLostConnectionModeMain();
}

// --- Matches against bots

void MainManager::LoadGameSceneLocal(int playersCount) {
    loadSceneRoutine = Start(StartMatchLocal(*this, playersCount));
}

void MainManager::LoadGameSceneTutorial() {
    RoomLoader::I->LoadRoom(dataService->Settings().GameplayConstants.TutorialSceneName, true);
    // The routine waits for the room that was asked for just now.
    StartTutorial();
}

void MainManager::StartTutorial() {
    Start(DoStartTutorial(*this));
}

// --- Tournaments

void MainManager::LoadGameSceneTournament(const RoomData& info) {
    networkService->IgnoreRoomIsReady = false; // a search that was closed has left it
    RoomLoader::I->LoadRoom(info.sceneName);
    loadSceneRoutine = Start(LoadGameSceneAsyncTournament(*this));
}

void MainManager::LoadTournamentMatch(Ref<SceneObject> tournamentScreen) {
    Start(DoLoadTournamentMatch(tournamentScreen));
}

// --- The first match on the server

void MainManager::LoadMatchAfterTutorial(SceneType sceneType) {
    logger.Info("LoadMatchAfterTutorial {}", EnumNames<SceneType>::Of(sceneType));
    // The room must be set up first, as its scene name is read from the data right after.
    SetupRoomBySceneType(sceneType);
    RoomLoader::I->LoadRoomForFirstEnter(dataService->Room().sceneName);
    dataService->Challenge().Reset();
    Level::I->InitPlayAgain(true);
    HideBigLoading();
    OnLostConnectionMain.Remove(this, &MainManager::StopLoadingGameSceneByDisconnect);
    Level::I->Subscribe();
}

// Where the server has none of this theme, the first one for two serves.
void MainManager::SetupRoomBySceneType(SceneType sceneType) {
    const std::string name = RoomLoader::I ? RoomLoader::I->GetRoomNameBySceneType(sceneType) : "";
    const std::vector<RoomFromServerData>& rooms = dataService->RoomsCollection().CurrentRoomFromServerData();
    const auto isForTwo = [](const RoomFromServerData& room) { return room.neededPlayersAmount == 2; };
    // With a room for four and then B and C for two, a theme whose room is C gives C, and one
    // whose room is not in the list gives B.
    auto found = std::ranges::find_if(
        rooms, [&](const RoomFromServerData& room) { return isForTwo(room) && room.name == name; });
    if (found == rooms.end()) found = std::ranges::find_if(rooms, isForTwo);
    // Without any room for two the data keep the room they had.
    if (found == rooms.end()) return;

    MatchStartConfig::RecommendedRoom(*found).PlayAgain().Begin(*dataService);
    dataService->Match().FastWinner.clear();
    const RoomData& room = dataService->Room();
    SoundManager::I->SetMusic(room.SceneType);
    if (ColorfulUIData::I) ColorfulUIData::I->SetRoomColors(room.sceneName);
}

// The last one before the first that is too dear. New players begin in one of the first rooms.
SceneType MainManager::GetBestRoom() const {
    const UserData& user = dataService->User();
    const RemoteConfigData& config = dataService->RemoteConfig();
    const RoomFromServerData* best = nullptr;
    for (const RoomFromServerData& room : dataService->RoomsCollection().CurrentRoomFromServerData()) {
        // Nothing after the first tournament or the first room too dear is looked at, so the list
        // has to run from cheap to dear. With 800 chips and wagers of 100, 500 and 2000, it stops
        // at 2000 and keeps 500.
        if (room.isTournament || static_cast<std::uint64_t>(room.wager) > user.dominoChipsAmount) break;
        best = &room;
    }
    const bool isNew = user.gamesAmount.total == 0;
    if (!isNew && best && best->wager != 0) return RoomLoader::I->GetSceneTypeByRoomName(best->name);
    // Left are new players, and those whose best room is free or missing. An older player who can
    // afford none gets ZozudoRuvizi, whatever the config says.
    const bool isZezedaRirav =
        isNew ? config.IsZezedaRiravByDefault : best && config.ScrollToZezedaRiravPoorUsers;
    return isZezedaRirav ? SceneType::ZezedaRirav : SceneType::ZozudoRuvizi;
}

/*
 * Brings the player back to the menu after a match. Enter() begins the maintenance watch, fetches
 * the data service and hands the hub a routine that picks the window, loads the scene, waits for
 * the camera, opens the window and goes on to FinishMenu(). The data service must be there before
 * the routine is made, since its first step reads it. Exit() and Dispose() end the watch.
 */
#include "game/core/states/MainMenuState.h"

#include "engine/scene/EnumNames.h"
#include "engine/ui/Canvas.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/MenuEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/TournamentData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/services/Constants.h"
#include "game/services/ISceneLoadService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("MainMenuState");

// Where the last match was chosen. Without a connection there are only robots.
WindowType WindowOfLastMatch(IDataService& dataService) {
    if (dataService.Tournament().IsTournamentInitialized && !MainManager::LostConnectionMain())
        return WindowType::TournamentScroll;
    // With a connection and no tournament, a LocalAllFive match leads to OfflineGameScreen, while
    // another type such as LocalDrawBlock leads to RoomScroll. Without a connection the type is
    // not even read.
    const bool isOffline =
        MainManager::LostConnectionMain() ||
        MatchStartConfig::Last(dataService).matchType == MatchStartConfig::MatchType::LocalAllFive;
    return isOffline ? WindowType::OfflineGameScreen : WindowType::RoomScroll;
}

}

MainMenuState::MainMenuState(IGameStateMachine& gameStateMachine)
    : maintenanceWatch(gameStateMachine, logger) {}

void MainMenuState::Enter(MainMenuStateEnterConfig config) {
    logger.Info("Enter");
    maintenanceWatch.Begin();
    dataService = Services::Get<IDataService>();
    MainManager::I->LoadMainMenu(LoadMainMenuAsync(std::move(config)));
}

void MainMenuState::Exit() {
    maintenanceWatch.End();
    logger.Info("Exit");
}

void MainMenuState::Dispose() {
    maintenanceWatch.End();
    logger.Info("Dispose");
}

Routine MainMenuState::LoadMainMenuAsync(MainMenuStateEnterConfig config) {
    // Replaces whatever window the caller put into the config.
    config.targetWindow = WindowOfLastMatch(*dataService);
    logger.Info("LoadMainMenuAsync");
    MainManager::I->SetState(GameState::Loading);
    MainManager::I->someDialogWasShownWhileLoadingMainMenu = false;
    LeaveLastScene();
    co_await EndOfFrame();
    const AsyncResult<> isLoaded;
    Services::Get<ISceneLoadService>()->Load(Constants::SceneName::MainMenu, isLoaded);
    co_await isLoaded;

    MatchStartConfig::End(*dataService);
    EnterMenuAgain();
    co_await While(&IsMenuCameraMoving);
    co_await EndOfFrame();

    // Turned on only after the camera has come to rest and one more frame has ended.
    MainMenuManager::I->canvas->SetOn(true);
    MainManager::I->SetState(GameState::MainMenu);
    MainMenuManager::I->menuHistory->InitMainMenu(!IsSignedIn(), false);
    if (IsSignedIn()) co_await OpenMenuWindow(config.targetWindow);
    FinishMenu(config.targetWindow);
    config.OnComplete();
}

void MainMenuState::FinishMenu(WindowType window) {
    MainManager& hub = *MainManager::I;
    // HideLoading() is skipped in one case only: the window is RoomScroll, the last match was on
    // the server and oldVersion is not set.
    if (window != WindowType::RoomScroll || !MatchStartConfig::Last(*dataService).IsOnServer() ||
        hub.oldVersion)
        DialogManager::Instance->HideLoading();
    SettleInMenu(window);

    logger.Info("End wait state = {}", EnumNames<GameState>::Of(hub.State()));
    ShowMenuNotices();
    if (IsInMenu()) hub.SetState(GameState::MainMenu);
    hub.FireOnPostLoadMainMenu();
    if (hub.LostConnectionMain()) hub.LoadProfileOffline();
}

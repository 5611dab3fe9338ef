// How the hub brings a player into the main menu.

#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Preferences.h"
#include "engine/ui/Canvas.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/MenuEntrance.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MainMenuState.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/data/SettingsData.h"
#include "game/data/player/AuthData.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/services/IEnvironmentService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/online/OnlineServices.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/DialogBack.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

namespace {

const EngineLog& logger = LogProvider::GetLogger("MainManager");

constexpr std::string_view firstLoadingKey = "isFirstLoading";

constexpr float companyLogoShowingTime = 1;
constexpr float coverStaysOverMenu = 1;
constexpr float secondsUntilServerError = 5;

// Between two looks whether the servers are back.
constexpr float maintenancePause = 120;
constexpr float maintenancePauseOfTeam = 20;

// How long the first menu waits for the outside service's values: with those that came with the game, or with
// none and a connection.
constexpr float longestWaitWithOwnConfig = 5;
constexpr float longestWaitForAnyConfig = 3;

std::string_view NameOf(GameState state) {
    return EnumNames<GameState>::Of(state);
}

RemoteConfigStatus ConfigStatus() {
    return OnlineServices::Instance ? OnlineServices::Instance->ConfigStatus : RemoteConfigStatus::None;
}

// The menu is not to change once the player has seen it.
Routine WaitForRemoteConfig() {
    // A status of Local is given five seconds to become something else: begun at 10, the wait is
    // over by 15. None skips this loop at once.
    const double end = Clock::Time() + longestWaitWithOwnConfig;
    co_await While([=] { return ConfigStatus() == RemoteConfigStatus::Local && Clock::Time() < end; });
    // Remote values are there, or the Local ones will do. Only None with a connection goes on, and
    // that second wait ends at Remote or after three seconds; Local does not end it.
    if (ConfigStatus() != RemoteConfigStatus::None || MainManager::I->LostConnectionMain()) co_return;
    const double lateEnd = Clock::Time() + longestWaitForAnyConfig;
    co_await Until([=] { return ConfigStatus() == RemoteConfigStatus::Remote || Clock::Time() >= lateEnd; });
}

// The first time since the game was started.
Routine EnterMenuFirst() {
    const Ref<MainMenuManager> menu = MainMenuManager::I;
    MainManager& hub = *MainManager::I;
    hub.LoadingCoverService().Hide(coverStaysOverMenu);
    // The canvas stays off through the logo and the camera moves until ShowMenu turns it on.
    menu->canvas->SetOn(false);
    AnalyticsManager::DebugNewPlayer8();
    menu->menuHistory->SetupRegistraionFlow();
    if (AuthData::I.flow == "b") {
        menu->HideLogo();
        if (menu->mainCamera) menu->mainCamera->StartSetIdleForce();
    } else {
        if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
        if (hub.LostConnectionMain()) {
            menu->HideLogo();
        } else {
            co_await menu->Start(menu->PlayLogoAnimation());
        }
    }
    // SettleInMenu clears this flag later in the same load, so here it still tells a first
    // loading. FinishMenu hides the loading screen only on later loads.
    if (hub.IsFirstLoading()) DialogManager::Instance->HideLoading();
    if (menu->mainCamera) {
        menu->mainCamera->StartMoveToLogo();
        menu->mainCamera->StartMoveFromLogoToIdle();
    }
    hub.dataService->Settings().OldUiFlow.EnableShowStartPopups();
}

// Back to a screen that needs no server, unless the player leaves the menu meanwhile.
Routine GoBackToOfflineWindow() {
    const Ref<MenuHistory> history = MainMenuManager::I->menuHistory;
    const auto isBusy = [=] { return history && history->CanNotSwitchWindow(); };
    const LoadingCover cover;
    // Each turn goes back one window at most, then waits until the menu can switch again. If it is
    // busy at the start, the first turn only waits.
    for (; history && !history->AtOfflineWindow(); co_await While(isBusy)) {
        if (!isBusy()) history->Back();
    }
}

Routine ShowServerError() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    dialogs->ShowLoading({.fullBlackCover = true});
    co_await Seconds(secondsUntilServerError);
    if (MainManager::I->State() == GameState::Game && Level::I && Level::I->IsOffline()) co_return;
    logger.Info("On Internal socket error");
    dialogs->ShowServerErrorDialog("");
}

}

float MainManager::CompanyLogoShowingTime() const {
    return companyLogoShowingTime;
}

bool MainManager::IsFirstLoading() {
    // With nothing stored, the default of 1 makes it a first loading.
    return Preferences::Whole(firstLoadingKey, 1) == 1;
}
void MainManager::SetFirstLoading(bool isFirst) {
    Preferences::SetWhole(firstLoadingKey, isFirst);
}

// --- Loading

Routine MainManager::StartUp() {
    co_await Until([] { return Services::Get<IEnvironmentService>() && LocalizationService::I; });
    // Maintenance is looked at once per pause, so its end may be noticed up to 120 seconds late,
    // or 20 in the Dev environment.
    const bool isTeam = EnvironmentService().CurrentEnvironment() == AppEnvironment::Dev;
    while (isMaintenance) co_await Seconds(isTeam ? maintenancePauseOfTeam : maintenancePause);
    // DoReturnToMainMenu was started during the waits and decides itself what to load.
    if (returnToMainMenu) co_return;
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->ShowLoading();
    LoadMainMenu(WindowType::MainMenuScroll);
}

// Only one load runs at a time: a call during a load starts nothing and its window is dropped. It
// can at most bring up the loading screen, and only while the state is still Loading, because from
// ShowMenu on that would cover a menu about to be seen.
void MainManager::LoadMainMenu(WindowType window) {
    AnalyticsManager::DebugNewPlayer4();
    const bool isLoading = static_cast<bool>(loadMainMenuRoutine);
    const bool isShown = isLoading && state != GameState::Loading; // and uncovered already, or soon
    if (booted && !isShown) DialogManager::Instance->ShowLoading({.fullBlackCover = true});
    if (isLoading) return;
    loadMainMenuRoutine = Start(LoadMainMenuAsync(window));
}

void MainManager::LoadMainMenuWithPayload(const Callback<>& action) {
    // Queued before the load is asked for, so the action also runs at the end of a load already
    // under way.
    waitingForMenu.push_back(action);
    LoadMainMenu(WindowType::MainMenuScroll);
}

void MainManager::FireOnPostLoadMainMenu() {
    OnPostLoadMainMenu.Raise();
    // The list is emptied before the first action runs: an action that queues another leaves it
    // for the next load and does not disturb this loop.
    for (const Callback<>& action : std::exchange(waitingForMenu, {})) action();
}

void MainManager::UncoverMenu() {
    Services::Get<ILoadingCoverService>()->Hide(0);
}

// The menu is there sooner than the cover would have faded in.
void MainManager::ReturnFromMatch(const Callback<>& whenInMenu) {
    Services::Get<ILoadingCoverService>()->ShowNow();
    gStateMachine->Enter<MainMenuState>({WindowType::RoomScroll, whenInMenu});
}

void MainManager::WhenInMenu(const Callback<>& action) {
    // WatingForProfile is not enough to run at once. The action then waits for the end of a load,
    // which this call does not start.
    if (state == GameState::MainMenu) return action();
    waitingForMenu.push_back(action);
}

// Covers the old scene, leaves it, loads the menu scene, shows the menu with or without a window,
// then waits for the profile before notices and callbacks. The flag booted stays false until the
// end, so the steps in between can tell the first load from a return.
Routine MainManager::LoadMainMenuAsync(WindowType window) {
    logger.Info("LoadMainMenuAsync (isBooted={})", booted ? "True" : "False");
    AnalyticsManager::DebugNewPlayer5();
    SetState(GameState::Loading);
    someDialogWasShownWhileLoadingMainMenu = false;
    co_await Seconds(booted ? DialogBack::secondsIn : companyLogoShowingTime); // until it is covered

    AnalyticsManager::DebugNewPlayer6();
    LeaveLastScene();
    co_await EndOfFrame();
    if (!booted) co_await WaitForRemoteConfig();
    co_await Scenes::Load(Constants::SceneName::MainMenu);

    MatchStartConfig::End(*dataService);
    AnalyticsManager::DebugNewPlayer7();
    if (booted) {
        EnterMenuAgain();
    } else {
        // The first menu opens without a window whatever was asked for, so the MainMenuScroll from
        // StartUp goes unused.
        window = WindowType::None;
        co_await EnterMenuFirst();
    }
    if (!IsSignedIn()) window = WindowType::None;
    co_await While(&IsMenuCameraMoving);
    co_await EndOfFrame();
    // Must come before OpenMenuWindow, which opens nothing unless the state says that the player
    // is in the menu.
    ShowMenu(window);
    if (window != WindowType::None) co_await OpenMenuWindow(window);
    FinishMenu(window);

    logger.Info("Start wait state = {}", NameOf(state));
    // ShowMenu sets this state for a signed-in player without a window. The wait ends when the
    // state is changed elsewhere or the version proves too old.
    co_await While([this] { return state == GameState::WatingForProfile && !oldVersion; });
    logger.Info("End wait state = {}", NameOf(state));
    ShowMenuNotices();

    if (IsInMenu()) SetState(GameState::MainMenu);
    if (oldVersion) DialogManager::Instance->HideLoading();
    // This and booted are set before the callbacks: one that calls LoadMainMenu would otherwise be
    // taken for part of this load and start nothing.
    loadMainMenuRoutine = {};
    booted = true;
    FireOnPostLoadMainMenu();
}

void MainManager::ShowMenu(WindowType window) {
    const bool hasNoWindow = window == WindowType::None;
    MainMenuManager::I->canvas->SetOn(true);
    AnalyticsManager::DebugNewPlayer9();
    SetState(hasNoWindow && IsSignedIn() ? GameState::WatingForProfile : GameState::MainMenu);
    // With the connection lost there is no waiting for a profile, whatever was chosen just before.
    SetState(lostConnectionMain ? GameState::MainMenu : state);
    // The first load of a signed-in player passes true and true, a later one without a window
    // false and true, one with a window false and false. Without an account it is true and true
    // each time.
    MainMenuManager::I->menuHistory->InitMainMenu(hasNoWindow && (!booted || !IsSignedIn()), hasNoWindow);
}

void MainManager::FinishMenu(WindowType window) {
    if (booted) {
        DialogManager::Instance->HideLoading();
        DialogManager::Instance->HideBack(); // the menu is there already
    }
    if (!booted && lostConnectionMain) LoadProfileOffline();
    UpdateTutorialState();
    SettleInMenu(window);
    OnMainMenuLoaded.Raise();
}

// --- The way back after a lost connection

void MainManager::ReturnToMainMenu() {
    if (!returnToMainMenu) returnToMainMenu = Start(DoReturnToMainMenu());
}

void MainManager::LocalLoadMainMenu() {
    if (const Ref<Level> level = Level::I) level->ClearGameEnvironment();
    ReturnToMainMenu();
}

// What happens depends on where the player is a frame later: an offline match goes on, a shown
// menu only steps back through its windows, and otherwise the menu is loaded. If the first load is
// still running and the connection holds, nothing is done and that load runs on.
Routine MainManager::DoReturnToMainMenu() {
    dataService->MiniGames().StopMiniGamesProgress();
    co_await NextFrame();
    if (state == GameState::Game && Level::I && Level::I->IsOffline()) co_return; // the match goes on
    if (state == GameState::MainMenu) {
        co_await GoBackToOfflineWindow();
    } else if (booted || lostConnectionMain) {
        if (!booted) Stop(loadMainMenuRoutine);
        LoadMainMenu(lostConnectionMain ? WindowType::OfflineGameScreen : WindowType::MainMenuScroll);
    }
}

// --- What the menu tells

void MainManager::InvokeLevelDialog(const Callback<>& callback) {
    // The gift is earned in any state, but the rooms are requested, and the callback handed on,
    // only in the menu with a gift waiting.
    networkService->EarnLevelGift();
    if (state == GameState::MainMenu && networkService->HasLevelGift())
        networkService->RequestRooms(callback);
}

// Not over a match: the menu tells of it when it is loaded next.
void MainManager::TryToShowNewRingDialogWhileLoadingMainMenu() {
    if (IsInGame() || state == GameState::MatchMaking) return;
    DialogManager::Instance->ShowNewRingDialog();
    // Switched off only once shown; after the early return above, ShowMenuNotices still finds
    // ShowRingDialog as it was.
    dataService->Settings().OldUiFlow.DisableRingDialogShow();
    someDialogWasShownWhileLoadingMainMenu = true;
}

void MainManager::OnServerDialogError() {
    Start(ShowServerError());
}

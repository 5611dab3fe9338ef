/*
 * Sets up the one hub and turns changes of the two connections into what the player sees. A loss
 * of the main one goes through a routine that may wait before it tells, while a loss of the game's
 * raises its event at once. Either one coming back goes through EnableOnlineMode, which clears
 * warnings and may hold the player for a moment. The handles keep a routine from being started
 * while the same one runs.
 */
#include "game/core/MainManager.h"

#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/services/IPhone.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/profile/CountryCodes.h"
#include "game/services/IEnvironmentService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/windows/WindowService.h"

#include <utility>

namespace {

const EngineLog& logger = LogProvider::GetLogger("MainManager");

constexpr float secondsUntilLossIsTold = 3; // outside the menu
constexpr float secondsOfOfflineMarker = 3; // after the connection is back
constexpr float waitSecondToReconnect = 5;

void LogLostConnection(bool isLost) {
    logger.Info("LostConnection = {}", isLost ? "True" : "False");
}

Routine WaitAndDeactivateOfflineMarker(NetworkService& network) {
    co_await Seconds(secondsOfOfflineMarker);
    network.goOfflineAfterGameMiss = false;
}

Routine Reconnecting() {
    // Lives until the wait is over, as a local of the routine.
    const LoadingCover cover;
    co_await RealSeconds(waitSecondToReconnect);
}

}

void MainManager::Fields(FieldList& f) {
    f("countryCodesHolder", countryCodesHolder);
    f.Action("ShowPrivacyPage", &MainManager::ShowPrivacyPage);
    f.Action("ShowTermsOfService", &MainManager::ShowTermsOfService);
    f.Action("OnAuthFacebook", &MainManager::OnAuthFacebook);
}

WindowService& MainManager::WindowService() const {
    return *Services::Get<::WindowService>();
}
IEnvironmentService& MainManager::EnvironmentService() const {
    return *Services::Get<IEnvironmentService>();
}
ILoadingCoverService& MainManager::LoadingCoverService() const {
    return *Services::Get<ILoadingCoverService>();
}

void MainManager::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    // A second hub turns itself off before it subscribes, or each event would be handled twice.
    // The first stays in charge.
    if (I) {
        logger.Info("Have multiple object of MainManager");
        SetOn(false);
        return;
    }
    I = this;
    state = GameState::None;
    // So the first news that a line works counts as a change and is passed on, while a first
    // report of loss does not.
    lostConnectionMain = lostConnectionGame = true;
    logsUtility = Make<LogsUtility>(networkService);
    Scenes::KeepAcrossLoads(Object());
    Services::Get<IPhone>()->KeepAwake(false);
    Pointer::SetInputOn(true);
    SubscribeEvents();
    logger.Info("{}", static_cast<float>(Screen::Size().x) / static_cast<float>(Screen::Size().y));
    dataService->Settings().AdvertisingId.GetAdvertisingId();
}

void MainManager::SubscribeEvents() {
    Services::Get<SettingsDataMock>()->OnMaintenanceChanged.Add(this,
                                                                &MainManager::OnMaintenanceChangedHandler);
    dataService->RoomsCollection().OnRingWon.Add(this,
                                                 &MainManager::TryToShowNewRingDialogWhileLoadingMainMenu);
    networkService->OnMaintenanceStarted.Add(this, &MainManager::ProcessMaintenanceStart);
    networkService->OnMaintenanceEnded.Add(this, &MainManager::ProcessMaintenanceEnd);
    networkService->OnSignInComplete.Add(this, &MainManager::UpdateTutorialState);
    // Needs logsUtility, which Created makes before it calls this.
    networkService->OnIsSignInValueChanged.Add(logsUtility.get(), &LogsUtility::LogAppInstallMode);
}

void MainManager::Started() {
    Start(StartUp());
}

void MainManager::Frame() {
    // By reference, so the countdown goes on in the user's data. It may end a little below zero:
    // 0.01 left and a frame of 0.02 give -0.01, where it stays.
    float& nextCollectNowIn = dataService->User().nextCollectNowIn;
    if (nextCollectNowIn > 0) nextCollectNowIn -= Clock::Delta();
}

// --- What the player is at

bool MainManager::IsInMatch() const {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    const Ref<MatchmakingWindow> search = dialogs ? dialogs->matchmakingWindowA : nullptr;
    // A search counts only if it is for bots; without a dialog manager there is none to ask.
    return IsInGame() || dataService->Match().HasSeat() || (search && search->IsForBots());
}

// --- The connections

void MainManager::SetLostConnectionMain(bool isLost) {
    if (isLost == lostConnectionMain) return;
    lostConnectionMain = isLost;
    if (!isLost) {
        OnRecoverConnection.Raise();
        // Gives false the first time and true from then on, so that the first connection does not
        // hold the player as a return would.
        EnableOnlineMode(std::exchange(hadConnectionMain, true));
    } else if (!lostConnectionMainProcess) {
        lostConnectionMainProcess = Start(WaitAndDecide());
    }
    LogLostConnection(isLost);
}

Routine MainManager::WaitAndDecide() {
    if (state != GameState::MainMenu) co_await Seconds(secondsUntilLossIsTold);
    // Outside the menu, a line that was lost at 0 and is back at 2 is not mentioned at 3.
    if (!lostConnectionMain) co_return;
    OnLostConnectionMain.Raise();
    SetLostConnectionModeMain();
}

void MainManager::SetLostConnectionGame(bool isLost) {
    const bool isChanged = isLost != lostConnectionGame;
    lostConnectionGame = isLost;
    LogLostConnection(isLost);
    if (!isChanged) return;
    if (isLost) {
        OnLostConnectionGame.Raise();
    } else {
        OnRecoverConnection.Raise();
        EnableOnlineMode(std::exchange(hadConnectionGame, true));
    }
}

void MainManager::EnableOnlineMode(bool isBack) {
    // Started on the service whose flag it clears, three seconds from now.
    networkService->Start(WaitAndDeactivateOfflineMarker(*networkService));
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    if (!dialogs) return;
    dialogs->HideOpenedDialog(UniversalDialogType::WarningNoInternet);
    // Which asks about the table, and that may still be out of reach.
    if (!lostConnectionGame || !dataService->Match().IsNetworkGame)
        dialogs->HideOpenedDialog(UniversalDialogType::WarningNoInternetRetry);
    // The rest is for a player who is neither in a match nor in the tournament lobby, and only if
    // the line was there before.
    if (IsInMatch() || state == GameState::TournamentsLobby || !isBack) return;
    dialogs->HideLoading();
    if (!dialogs->LoadingDisabled) Reconnect();
}

void MainManager::SetLostConnectionModeMain() {
    // The way back to the menu is running already and needs no dialog.
    if (returnToMainMenu) return;
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    // Asked after the big loading is hidden, so that goes even within a match.
    if (IsInMatch() || !dialogs) return;
    dialogs->CloseAllOpenDialogs();
    dialogs->ShowNoInternetDialog({this, &MainManager::LeaveWithoutConnection});
}

// Not when the dialog closes because the connection is back, unless it is all that is left of a search.
void MainManager::LeaveWithoutConnection() {
    if (IsInMatch()) return;
    if (lostConnectionMain || DialogManager::Instance->IsAllThatIsLeft()) ReturnToMainMenu();
}

void MainManager::Reconnect() {
    // Calls that come while the player is held do not prolong it.
    if (!reconnectRoutine) reconnectRoutine = Start(Reconnecting());
}

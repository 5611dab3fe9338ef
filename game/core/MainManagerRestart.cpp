// How the hub ends or resets the running game, and what others do through it.

#include "engine/input/Pointer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/MenuEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/MiniGamesData.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1711.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/match/level/Level.h"
#include "game/menu/MainMenuManager.h"
#include "game/net/NetworkService.h"
#include "game/profile/AvatarInfo.h"
#include "game/services/Constants.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/signin/FacebookWrapper.h"
#include "game/social/signin/SocialManager.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/WindowService.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("MainManager");

constexpr float secondsToSayGoodbye = 1; // to the servers, in real time: the first match may stand still
constexpr float coverStaysAfterRestart = 6;

void CloseConnections(NetworkService& network) {
    network.DisposeMainSocket();
    network.DisposeGameSocket();
}

void ForgetPlayer(IDataService& data) {
    data.User().Reset();
    data.Player().Reset();
    data.Tutorial().Reset();
    data.Missions().Reset();
}

// Others who play on this phone keep what they have here.
void ForgetAccount(MainManager& hub) {
    hub.networkService->ResetSignIn();
    const std::string account = SocialWrapperBase::GetUserId();
    SocialManager::instance->DeleteData();
    StoredAccount::Wipe(account);
    AvatarInfo::ForgetPhoto();
    ForgetPlayer(*hub.dataService);
    hub.dataService->Tutorial().ForgetShown(); // the next player on this phone is a new one
    MainManager::SetFirstLoading(false);
}

// What the game has read of this phone at its start holds no more.
void ReadPhoneAnew(IDataService& data) {
    data.Settings().General.LoadLanguage();
    data.Promotions() = {};
    data.OfflineRoom().LoadMainSettings();
}

Routine RestartLater(MainManager& hub, float deferredTime) {
    co_await RealSeconds(deferredTime);
    hub.RestartGame();
}

Routine CloseConnectionAndDeleteProgress(MainManager& hub) {
    hub.LoadingCoverService().Show(true);
    hub.networkService->SendCloseMeMainSocket();
    co_await RealSeconds(secondsToSayGoodbye);
    co_await NextFrame();
    hub.networkService->ResetSignIn();
    SocialManager::instance->DeleteData();
    IDataService& data = *hub.dataService;
    ForgetPlayer(data);
    MatchStartConfig::End(data);
    data.RoomsCollection().Reset();
    hub.Restart();
}

// Without an answer the account is taken to be still there, and the player goes on with it. Else this phone
// has forgotten it before he can read so: he may end the game then.
Routine AskServerToDeleteAccount(MainManager& hub, Callback<bool> callback) {
    hub.LoadingCoverService().Show(true);
    const AsyncResult<bool> answer;
    hub.networkService->TryDeleteAccount({&hub, [answer](bool isDeleted) { answer.Complete(isDeleted); }});
    co_await answer;
    hub.LoadingCoverService().Hide(0);
    if (answer.Value()) ForgetAccount(hub);
    callback(answer.Value());
}

}

// --- Restart

void MainManager::Restart() {
    Start(RestartNow());
}

Routine MainManager::RestartNow() {
    Clock::SetScale(1); // a phrase of the first match may have halted the game
    logger.Info("* Restart 0");
    networkService->EndTableInfoAwaiting(); // its cover stays
    LoadingCoverService().Show(true);
    AnalyticsManager::RestartApp();
    logger.Info("* Restart 1");
    networkService->CleanMainQueue();
    networkService->CleanGameQueue();
    CloseConnections(*networkService);
    co_await RealSeconds(secondsToSayGoodbye);

    logger.Info("* Restart 2");
    dataService->Settings().OldUiFlow.WasMainSignBoardAnimated = false;
    logger.Info("* Restart 3");
    EndHub();
    logger.Info("* Restart 4");
    Scenes::Load(Constants::SceneName::StartScene,
                 [] { Services::Get<ILoadingCoverService>()->Hide(coverStaysAfterRestart); });
    logger.Info("* Restart 5");
}

// All that scenes share ends with it. It does nothing more, but it is there as long as the old scene is.
void MainManager::EndHub() {
    MainMenuManager::OnSpinwheelClose.Clear();
    SetState(GameState::None);
    Object().SetActive(false);
    Object().Destroy();
}

void MainManager::RestartGame() {
    dataService->Challenge().Reset();
    dataService->MiniGames().StopMiniGamesProgress();
    MatchStartConfig::End(*dataService);
    Restart();
}

void MainManager::DeferredRestartGame(float deferredTime) {
    Stop(deferredRestartGameRoutine);
    deferredRestartGameRoutine = Start(RestartLater(*this, deferredTime));
}

// --- Maintenance

void MainManager::Dispose() {
    AnalyticsManager::RestartApp();
    dataService->Settings().OldUiFlow.WasMainSignBoardAnimated = false;
    EndHub();
}

void MainManager::OnMaintenanceChangedHandler(bool isNow) {
    if (isNow) Dispose();
}

void MainManager::SetMaintenance(bool isNow) {
    isMaintenance = isNow;
    Preferences::SetWhole("MAINTENANCE", isNow);
}

void MainManager::ProcessMaintenanceStart() {
    if (dataService->Match().HasSeat()) return;
    DialogManager::Instance->ShowMaintenance();
    Pointer::SetInputOn(false);
    if (isMaintenance) return;
    SetMaintenance(true);
    Restart();
}

void MainManager::ProcessMaintenanceEnd() {
    DialogManager::Instance->HideMaintenance();
    Pointer::SetInputOn(true);
    SetMaintenance(false);
    RestartGame();
}

// --- Deletion

void MainManager::DeleteProgress() {
    Start(CloseConnectionAndDeleteProgress(*this));
}

void MainManager::TryDeleteAccount(const Callback<bool>& callback) {
    Start(AskServerToDeleteAccount(*this, callback));
}

void MainManager::DeleteAccount() {
    ForgetAccount(*this); // with what the menu has kept since
    ReadPhoneAnew(*dataService);
    Restart();
}

// --- A new version

void MainManager::OnOldVersion() {
    oldVersion = true;
    DialogManager::Instance->ShowUpdateDialog({this, &MainManager::GotoStoreForUpdate});
}

void MainManager::GotoStoreForUpdate() {
    Services::Get<IPhone>()->OpenLink(dataService->Settings().Urls.AndroidAppLink);
}

// --- The end of the first match

void MainManager::OnTutorialPassed() {
    TutorialData& tutorial = dataService->Tutorial();
    if (tutorial.IsNeedToSendTutorialAnalytics()) AnalyticsManager::TutorialPassedEvent();
    tutorial.SetNeedToSendTutorialAnalytics(false);
    if (!tutorial.IsTutorialPassed()) {
        tutorial.SetTutorialPassed(true);
        networkService->GetAfterFirstTutorialReward();
    }
    OnTutorialComplete.Raise();
    MatchStartConfig::End(*dataService);

    // Nobody can be sought for a player without an account.
    if (!IsSignedIn() || tutorial.Tutorial[TutorialType::FirstEnterGameRealOpponent]) {
        LoadMainMenu(WindowType::MainMenuScroll);
        return;
    }
    tutorial.Tutorial.Set(TutorialType::FirstEnterGameRealOpponent, true);
    const bool isFirstRoomDue = dataService->RemoteConfig().TotalGamesMoveToFirstRoom > 0;
    LoadMatchAfterTutorial(isFirstRoomDue ? SceneType::ZozudoRuvizi : SceneType::SportsBar);
}

void MainManager::UpdateTutorialState() {
    if (dataService->Tutorial().IsTutorialPassed()) networkService->SendTutorialPassedWithCalculating();
}

// --- What others do through the hub

void MainManager::LoadProfileOffline() {
    networkService->LoadProfileOffline();
}

void MainManager::ShowPrivacyPage() {
    Services::Get<IPhone>()->OpenLink(dataService->Settings().Urls.PrivacyUrl);
}

void MainManager::ShowTermsOfService() {
    Services::Get<IPhone>()->OpenLink(dataService->Settings().Urls.TermsUrl);
}

void MainManager::OnAuthFacebook() {
    if (const Ref<FacebookWrapper> facebook = SocialManager::instance->GetWrapper<FacebookWrapper>())
        facebook->Auth({});
}

// It is kept from new players in their first matches.
void MainManager::ShowNoAdsBanner() {
    const UserData& user = dataService->User();
    const bool isForNewPlayers = PW1711_AbTestCondition(dataService->RemoteConfig(), user).Condition();
    if (!isForNewPlayers || PW1711_FirstTenMatchesCondition(user).Condition())
        WindowService().ShowNoAdsBanner();
}

void MainManager::HideNoAdsBanner(bool useAnimation) {
    WindowService().DisableSubscriptionWindows(useAnimation);
}

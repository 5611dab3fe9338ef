/*
 * Starts the game: registers the services, asks the servers for their settings and chooses the
 * first state by the answer. The order in Enter matters, because the request takes its services
 * from the registry that RegisterServices fills. One SettingsDataMock is shared by the parser of
 * the settings and by the code that chooses the state. Without an answer the game goes on in
 * LegacyAppState, while AskUntilAnswered repeats the question and afterwards makes up for what was
 * left out.
 */
#include "game/core/states/GameBootstrapState.h"

#include "engine/App.h"
#include "engine/ui/ViewLocator.h"
#include "game/ads/ConsentCacheCleaner.h"
#include "game/ads/ConsentDebugger.h"
#include "game/ads/IATTrackingProvider.h"
#include "game/ads/InterstitialService.h"
#include "game/analytics/AttributionService.h"
#include "game/basics/LogProvider.h"
#include "game/core/ClientBuildInfo.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/RegistrationVersionService.h"
#include "game/core/ServerReactions.h"
#include "game/core/WindowServices.h"
#include "game/core/states/ForceUpdateState.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/LegacyAppState.h"
#include "game/core/states/MaintenanceState.h"
#include "game/data/DataService.h"
#include "game/diagnostics/panel/DebugService.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/BaseServerHttpApi.h"
#include "game/net/http/HttpProvider.h"
#include "game/net/http/ServerVersionHttpApiStringParser.h"
#include "game/net/http/SettingsHttpApiStringParser.h"
#include "game/services/EnvironmentService.h"
#include "game/services/RoutineService.h"
#include "game/services/SceneLoadService.h"
#include "game/services/ServicePackage.h"
#include "game/services/Services.h"
#include "game/social/reminders/NotificationService.h"
#include "game/social/signin/IAppleAuthService.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr float secondsBetweenQuestions = 1;

const EngineLog& logger = LogProvider::GetLogger("GameBootstrapState");

void LogBuildInfo() {
    logger.Info("Client version: {}; build: {}; guid: {}", App::Version(), ClientBuildInfo::GetBuildNumber(),
                App::BuildId());
}

}

void GameBootstrapState::Enter() {
    logger.Info("Enter");
    ConsentCacheCleaner::ClearIfNeeded();
    RegisterServices();
    LogBuildInfo();
    // Enter does not wait for the answer; the coroutine changes the state itself when it has one.
    Start(RequestServersSettingsAndLoadStartScene());
}

// Each may use those that were added before it.
void GameBootstrapState::RegisterServices() {
    logger.Info("Services is registering...");
    // The reference is kept because the attribution service needs it further down.
    ConsentDebugger& consentDebugger = Services::Add<ConsentDebugger>(Make<ConsentDebugger>());
    Services::Add(Ref<IGameStateMachine>(&gameStateMachine));
    Services::Add<IATTrackingProvider>(Make<DefaultATTrackingProvider>());
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    Services::Add<IVersionService>(Make<RegistrationVersionService>());
    const Ref<IRoutineService> routines = servicePackage.TryGetService<IRoutineService>();
    Services::Add(routines);
    const Ref<ILoadingCoverService> loadingCover = servicePackage.TryGetService<ILoadingCoverService>();
    // The cover in the package may be of another class. Only LoadingCoverService needs the
    // routines, and it gets them before the cover is registered.
    if (const Ref<LoadingCoverService> own = servicePackage.TryGetService<LoadingCoverService>())
        own->Construct(routines);
    Services::Add(loadingCover);
    Services::Add<ISceneLoadService>(Make<SceneLoadService>());
    IEnvironmentService& environment = Services::Add<IEnvironmentService>(Make<EnvironmentService>());

    // The parser needs a reference to the settings before they pass to Services, so they are made
    // first and moved only after the provider has been built. This relies on the object staying in
    // place when its owner is moved.
    Own<SettingsDataMock> newSettings = Make<SettingsDataMock>();
    Services::Add<HttpProvider>(
        "settingsHttpProvider",
        Make<HttpProvider>(std::make_unique<SettingsServerHttpApi>(),
                           std::make_unique<SettingsHttpApiStringParser>(*newSettings, environment)));
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(std::move(newSettings));
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
    AddServerReactions(network);
    Services::Add<IInterstitialService>(Make<InterstitialService>(&data, &network));
    Services::Add<LocalizationService>(Make<LocalizationService>(&data, &network));
    // This parser takes both the settings and the data, so the provider can only be made after
    // those two.
    Services::Add<HttpProvider>(
        "versionHttpProvider",
        Make<HttpProvider>(std::make_unique<ServerVersionServerHttpApi>(),
                           std::make_unique<ServerVersionHttpApiStringParser>(settings, data)));

    const Ref<AttributionService> attribution = servicePackage.TryGetService<AttributionService>();
    // The package may have no attribution service; then just the setup is skipped.
    if (attribution) attribution->Setup(&environment, &consentDebugger);
    Services::Add(attribution);
    // The result is kept for the debug service, which therefore has to come after the window
    // services.
    WindowService& windows = AddWindowServices(network, data);
    if (DebugService::isWanted)
        Services::Add<DebugService>(
            Make<DebugService>(Services::Get<ViewLocator>(), &data, &network, &windows));
    Services::Add(servicePackage.TryGetService<IAppleAuthService>());
    Services::Add<NotificationService>(Make<NotificationService>());
    logger.Info("Services are registered.");
}

Routine GameBootstrapState::RequestServersSettingsAndLoadStartScene() {
    // The cover goes up before the first wait, so the player does not look at an empty screen
    // while the servers are asked. On the way to an update, ForceUpdateState hides it again.
    Services::Get<ILoadingCoverService>()->Show(true);
    if (!co_await Services::Get<HttpProvider>("settingsHttpProvider")->Request()) {
        // The new coroutine begins with a pause, so the state below is entered before the question
        // is repeated.
        Start(AskUntilAnswered());
        gameStateMachine.Enter<LegacyAppState>("");
    } else if (Services::Get<SettingsDataMock>()->IsMaintenance()) {
        // Maintenance is tested before the forced update, so with both set the player gets the
        // maintenance state.
        gameStateMachine.Enter<MaintenanceState>();
    } else if (Services::Get<SettingsDataMock>()->forceUpdate) {
        gameStateMachine.Enter<ForceUpdateState>();
    } else {
        // The answer is awaited but not examined: the game starts even if this request fails.
        co_await Services::Get<HttpProvider>("versionHttpProvider")->Request();
        gameStateMachine.Enter<LegacyAppState>("");
    }
}

// The game has started without the servers by then. If they are in maintenance, the present state has made
// way for it already.
Routine GameBootstrapState::AskUntilAnswered() {
    do {
        // The pause comes before each question, the first included, since a request has only just
        // failed. There is no limit to the attempts; the loop ends only with an answer.
        co_await Seconds(secondsBetweenQuestions);
    } while (!co_await Services::Get<HttpProvider>("settingsHttpProvider")->Request());

    const Ref<SettingsDataMock> settings = Services::Get<SettingsDataMock>();
    if (settings->IsMaintenance()) co_return;
    if (settings->forceUpdate) {
        // The game may be well under way by now, so this takes the player out of whatever he has
        // begun.
        gameStateMachine.Enter<ForceUpdateState>();
        co_return;
    }
    Services::Get<HttpProvider>("versionHttpProvider")->Request();
    // A menu that exists by now was built without the settings and is set up again. If there is
    // none yet, nothing has to be redone.
    if (const Ref<MainMenuManager> menu = MainMenuManager::I) menu->menuHistory->InitMainMenu(false, false);
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    network->AppendMainServer(
        Services::Get<IDataService>()->User().ServerToken()); // it had no address before
    // This comes after the main server has been added, so that there is an address to ask.
    network->UpdateProfile();
}

void GameBootstrapState::Exit() {
    logger.Info("Exit");
}

void GameBootstrapState::Dispose() {
    logger.Debug("Dispose");
}

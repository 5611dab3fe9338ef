/*
 * Holds the application on the maintenance scene until the end of maintenance is reported. Enter()
 * listens for the change and loads the scene; SceneLoaded() then drops the main and game sockets
 * and takes the loading cover away; MaintenanceChanged() puts the cover back and leads on to the
 * next state. Exit() and Dispose() stop the listening.
 */
#include "game/core/states/MaintenanceState.h"

#include "game/basics/LogProvider.h"
#include "game/core/states/ForceUpdateState.h"
#include "game/core/states/IGameStateMachine.h"
#include "game/core/states/LegacyAppState.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/http/HttpProvider.h"
#include "game/services/Constants.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/ISceneLoadService.h"
#include "game/services/Services.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("MaintenanceState");

}

void MaintenanceState::Enter() {
    logger.Info("Enter");
    // Listening starts before the load, so that an end of maintenance reported while the scene
    // loads is not missed.
    Services::Get<SettingsDataMock>()->OnMaintenanceChanged.AddForNow(this,
                                                                      &MaintenanceState::MaintenanceChanged);
    logger.Debug("Loading maintenance scene: {}", Constants::SceneName::Maintenance);
    Services::Get<ISceneLoadService>()->Load(Constants::SceneName::Maintenance, {},
                                             {this, &MaintenanceState::SceneLoaded});
}

void MaintenanceState::SceneLoaded() {
    logger.Debug("Disposing network sockets");
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    network->DisposeMainSocket(0);
    network->DisposeGameSocket(0);
    // The cover that MaintenanceWatch raised comes down here, once the scene beneath it is there.
    Services::Get<ILoadingCoverService>()->Hide(0);
    logger.Debug("Maintenance scene loaded and sockets disposed");
}

void MaintenanceState::MaintenanceChanged(bool isMaintenance) {
    if (isMaintenance) return;
    Services::Get<ILoadingCoverService>()->Show(true);
    if (Services::Get<SettingsDataMock>()->forceUpdate) { // the servers have become newer in the meantime
        // Entering another state calls Exit() on this one first, so the listening ends while this
        // handler is still running.
        gameStateMachine.Enter<ForceUpdateState>();
    } else {
        Services::Get<HttpProvider>("versionHttpProvider")->Request(); // it may have changed
        gameStateMachine.Enter<LegacyAppState>("");
    }
}

void MaintenanceState::Exit() {
    logger.Info("Exit");
    StopListening();
}

void MaintenanceState::Dispose() {
    logger.Debug("Dispose");
    StopListening();
}

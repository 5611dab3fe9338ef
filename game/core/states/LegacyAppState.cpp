/*
 * Runs the start scene under a watch for maintenance: entering without a text begins the watch and
 * loads the scene, and leaving ends the watch.
 */
#include "game/core/states/LegacyAppState.h"

#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/core/states/GameStateMachine.h"
#include "game/services/Constants.h"
#include "game/services/ISceneLoadService.h"
#include "game/services/Services.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("LegacyAppState");

}

LegacyAppState::LegacyAppState(GameStateMachine& gameStateMachine)
    : gameStateMachine(gameStateMachine),
      maintenanceWatch(gameStateMachine, logger) {}

void LegacyAppState::Enter(std::string payload) {
    if (!payload.empty()) return;
    logger.Info("Enter with payload: {}", payload);
    maintenanceWatch.Begin();
    // The hub gets this state machine in the callback of the load, which may come after Enter()
    // has returned.
    Services::Get<ISceneLoadService>()->Load(
        Constants::SceneName::StartScene, {},
        {this, [this] { MainManager::gStateMachine = &gameStateMachine; }});
}

void LegacyAppState::Exit() {
    logger.Info("Exit");
    Dispose();
}

void LegacyAppState::Dispose() {
    logger.Debug("Dispose");
    maintenanceWatch.End();
}

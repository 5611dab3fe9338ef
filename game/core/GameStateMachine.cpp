/*
 * Holds the states by their type and moves between them. The constructor adds them, a change
 * leaves the present one before it picks the next, and disposal goes by type.
 */
#include "game/core/GameStateMachine.h"

#include "game/core/ForceUpdateState.h"
#include "game/core/GameBootstrapState.h"
#include "game/core/LegacyAppState.h"
#include "game/core/MainMenuState.h"
#include "game/core/MaintenanceState.h"
#include "game/core/MatchState.h"
#include "game/data/LogProvider.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("GameStateMachine");

}

GameStateMachine::GameStateMachine(const ServicePackage& servicePackage) {
    AddState<GameBootstrapState>(*this, servicePackage);
    AddState<LegacyAppState>(*this);
    AddState<MaintenanceState>(*this);
    AddState<ForceUpdateState>();
    AddState<MainMenuState>(*this);
    AddState<MatchState>(*this);
}

IExitableState& GameStateMachine::ChangeState(const std::type_info& state) {
    // Nothing is current before the first change, so there is nothing to exit.
    if (currentState) currentState->Exit();
    currentState = states.at(state).get();
    return *currentState;
}

void GameStateMachine::Dispose(const std::type_info& state) {
    logger.Debug("Dispose");
    states.at(state)->Dispose();
}

#include "game/core/states/GameStateMachine.h"

#include "game/basics/LogProvider.h"
#include "game/core/states/ForceUpdateState.h"
#include "game/core/states/GameBootstrapState.h"
#include "game/core/states/LegacyAppState.h"
#include "game/core/states/MainMenuState.h"
#include "game/core/states/MaintenanceState.h"
#include "game/core/states/MatchState.h"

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
    if (currentState) currentState->Exit();
    currentState = states.at(state).get();
    return *currentState;
}

void GameStateMachine::Dispose(const std::type_info& state) {
    logger.Debug("Dispose");
    states.at(state)->Dispose();
}

/*
 * Swaps the present state by type: the old one's Exit() runs before the new one is looked up, and
 * the template Enter() then enters what ChangeState() returns.
 */
#include "game/core/states/GameStateMachine.h"

#include "game/basics/LogProvider.h"

namespace {

const EngineLog& logger = LogProvider::GetLogger("GameStateMachine");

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

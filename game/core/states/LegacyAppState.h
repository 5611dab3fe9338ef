#pragma once
#include "game/core/states/IState.h"
#include "game/core/states/MaintenanceWatch.h"

#include <string>

class GameStateMachine;

// The application as players know it, which the hub runs from the scene "StartScene" on.
class LegacyAppState : public IPayloadedState<std::string> {
public:
    explicit LegacyAppState(GameStateMachine& gameStateMachine);

    // Whoever gives a text wants nothing loaded: the application runs already.
    void Enter(std::string payload) override;
    void Exit() override;
    void Dispose() override;

private:
    GameStateMachine& gameStateMachine;
    MaintenanceWatch maintenanceWatch;
};

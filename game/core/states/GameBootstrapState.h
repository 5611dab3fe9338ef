#pragma once
#include "game/core/states/IState.h"

class GameStateMachine;
class ServicePackage;

// The start: adds all services in their order, then asks the init server what to go on with. Without an
// answer the game starts all the same, and asks again each second.
class GameBootstrapState : public IState {
public:
    GameBootstrapState(GameStateMachine& gameStateMachine, const ServicePackage& servicePackage)
        : gameStateMachine(gameStateMachine),
          servicePackage(servicePackage) {}

    void Enter() override;
    void Exit() override;
    void Dispose() override;

private:
    void RegisterServices();
    Routine RequestServersSettingsAndLoadStartScene();
    Routine AskUntilAnswered();

    GameStateMachine& gameStateMachine;
    const ServicePackage& servicePackage;
};

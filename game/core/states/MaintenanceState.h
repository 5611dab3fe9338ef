#pragma once
#include "game/core/states/IState.h"

class IGameStateMachine;

// The servers are being worked on. Players see a screen that tells so, until the init server says that it is
// over.
class MaintenanceState : public IState {
public:
    explicit MaintenanceState(IGameStateMachine& gameStateMachine) : gameStateMachine(gameStateMachine) {}

    void Enter() override;
    void Exit() override;
    void Dispose() override;

private:
    void SceneLoaded();
    void MaintenanceChanged(bool isMaintenance);

    IGameStateMachine& gameStateMachine;
};

#pragma once
#include "game/core/states/IState.h"
#include "game/core/states/MainMenuStateEnterConfig.h"
#include "game/core/states/MaintenanceWatch.h"

class IDataService;

// The main menu after a match. It opens where the player chose that match.
class MainMenuState : public IPayloadedState<MainMenuStateEnterConfig> {
public:
    explicit MainMenuState(IGameStateMachine& gameStateMachine);

    void Enter(MainMenuStateEnterConfig config) override;
    void Exit() override;
    void Dispose() override;

private:
    Routine LoadMainMenuAsync(MainMenuStateEnterConfig config);
    void FinishMenu(WindowType window);

    MaintenanceWatch maintenanceWatch;
    Ref<IDataService> dataService;
};

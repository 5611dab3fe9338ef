#pragma once
#include "game/core/states/IState.h"
#include "game/core/states/MaintenanceWatch.h"
#include "game/table/MatchStartConfig.h"

class IDataService;

// A match, from the search for its players to its end. Who leaves it before its first deal stops its start.
class MatchState : public IPayloadedState<MatchStartConfig> {
public:
    explicit MatchState(IGameStateMachine& gameStateMachine);

    void Enter(MatchStartConfig config) override;
    void Exit() override;
    void Dispose() override;

private:
    Routine RunTutorial(MatchStartConfig config);
    Routine RunLocal(MatchStartConfig config);
    Routine RunServer();
    Routine StartRoom(MatchStartConfig config);

    MaintenanceWatch maintenanceWatch;
    Ref<IDataService> dataService;
    Handle start;
};

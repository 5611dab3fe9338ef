#pragma once
#include "engine/scene/Component.h"
#include "game/core/states/GameStateMachine.h"
#include "game/services/ServicePackage.h"

#include <optional>

class AppleAuthService;
class AttributionService;
class LoadingCoverService;
class RoutineService;

// The first of the game that runs: keeps the object with the services that all scenes need, makes the states
// of the application, and enters the first.
class GameBootstrapper : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Quitting() override;

private:
    void MakeStates();

    Ref<RoutineService> routineService;
    Ref<LoadingCoverService> loadingCoverService;
    Ref<AppleAuthService> appleAuthService;
    Ref<AttributionService> attributionService;

    std::optional<ServicePackage> package;
    Own<GameStateMachine> gameStateMachine;
};

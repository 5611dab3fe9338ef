/*
 * Brings up the application in a fixed order: the object is kept, the services are packed, the
 * states are made, and then the first is entered. The package and the machine live as long as this
 * component, and quitting disposes the bootstrap state.
 */
#include "game/core/GameBootstrapper.h"

#include "engine/scene/Scenes.h"
#include "game/analytics/AttributionService.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/states/ForceUpdateState.h"
#include "game/core/states/GameBootstrapState.h"
#include "game/core/states/LegacyAppState.h"
#include "game/core/states/MainMenuState.h"
#include "game/core/states/MaintenanceState.h"
#include "game/core/states/MatchState.h"
#include "game/services/RoutineService.h"
#include "game/social/signin/AppleAuthService.h"

void GameBootstrapper::Fields(FieldList& f) {
    f("routineService", routineService);
    f("loadingCoverService", loadingCoverService);
    f("appleAuthService", appleAuthService);
    f("attributionService", attributionService);
}

void GameBootstrapper::Created() {
    Scenes::KeepAcrossLoads(Object());
    package.emplace(
        std::vector<Ref<Host>>{routineService, loadingCoverService, appleAuthService, attributionService});
    // The package must be filled by now, as the bootstrap state is given what it holds.
    MakeStates();
    gameStateMachine->Enter<GameBootstrapState>();
}

void GameBootstrapper::MakeStates() {
    gameStateMachine = Make<GameStateMachine>();
    GameStateMachine& machine = *gameStateMachine;
    machine.AddState<GameBootstrapState>(machine, *package);
    machine.AddState<LegacyAppState>(machine);
    machine.AddState<MaintenanceState>(machine);
    machine.AddState<ForceUpdateState>();
    machine.AddState<MainMenuState>(machine);
    machine.AddState<MatchState>(machine);
}

// Disposes this state by its type, whichever one is current then.
void GameBootstrapper::Quitting() {
    gameStateMachine->Dispose<GameBootstrapState>();
}

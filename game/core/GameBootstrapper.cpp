#include "game/core/GameBootstrapper.h"

#include "engine/scene/Scenes.h"
#include "game/analytics/AttributionService.h"
#include "game/core/LoadingCoverService.h"
#include "game/core/states/GameBootstrapState.h"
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
    gameStateMachine = Make<GameStateMachine>(*package);
    gameStateMachine->Enter<GameBootstrapState>();
}

void GameBootstrapper::Quitting() {
    gameStateMachine->Dispose<GameBootstrapState>();
}

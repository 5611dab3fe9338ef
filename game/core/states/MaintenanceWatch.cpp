/*
 * Listens on behalf of the state that owns it, and moves the application to MaintenanceState when
 * maintenance begins.
 */
#include "game/core/states/MaintenanceWatch.h"

#include "game/basics/LogProvider.h"
#include "game/core/states/IGameStateMachine.h"
#include "game/core/states/MaintenanceState.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"

void MaintenanceWatch::Begin() {
    Services::Get<SettingsDataMock>()->OnMaintenanceChanged.AddForNow(this,
                                                                      &MaintenanceWatch::MaintenanceChanged);
}

void MaintenanceWatch::MaintenanceChanged(bool isMaintenance) {
    logger.Debug("Maintenance changed: {}", isMaintenance ? "True" : "False");
    // The end of maintenance is handled by MaintenanceState itself.
    if (!isMaintenance) return;
    Services::Get<ILoadingCoverService>()->Show(true);
    logger.Info("Entering MaintenanceState");
    // The owning state's Exit() runs inside this call and ends this watch, so nothing that relies
    // on the watch may follow.
    gameStateMachine.Enter<MaintenanceState>();
}

/*
 * Puts up the cover and enters MaintenanceState when the settings report that maintenance has
 * begun; Begin has to be called first, as it subscribes to that report.
 */
#include "game/core/MaintenanceWatch.h"

#include "game/core/IGameStateMachine.h"
#include "game/core/ILoadingCoverService.h"
#include "game/core/MaintenanceState.h"
#include "game/core/Services.h"
#include "game/core/SettingsDataMock.h"
#include "game/data/LogProvider.h"

void MaintenanceWatch::Begin() {
    Services::Get<SettingsDataMock>()->OnMaintenanceChanged.AddForNow(this,
                                                                      &MaintenanceWatch::MaintenanceChanged);
}

void MaintenanceWatch::MaintenanceChanged(bool isMaintenance) {
    logger.Debug("Maintenance changed: {}", isMaintenance ? "True" : "False");
    // The end of maintenance is logged and changes nothing here.
    if (!isMaintenance) return;
    Services::Get<ILoadingCoverService>()->Show(true);
    logger.Info("Entering MaintenanceState");
    gameStateMachine.Enter<MaintenanceState>();
}

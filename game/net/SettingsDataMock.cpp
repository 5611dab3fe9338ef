/*
 * Holds the address of the assets in memory and the maintenance in the preferences, and tells
 * listeners of each answer.
 */
#include "game/net/SettingsDataMock.h"

#include "engine/store/Preferences.h"
#include "game/net/http/HttpProvider.h"
#include "game/services/Constants.h"
#include "game/services/IRoutineService.h"
#include "game/services/Services.h"

namespace {

constexpr float secondsBetweenQuestions = 10;

}

SettingsDataMock::SettingsDataMock() : routineService(Services::Get<IRoutineService>()) {}

void SettingsDataMock::SetAssetsUrl(std::string_view url) {
    assetsUrl = url;
    OnAssetsUrlFetched.Raise(assetsUrl);
}

bool SettingsDataMock::IsMaintenance() const {
    return Preferences::Has(Constants::Prefs::Maintenance);
}

void SettingsDataMock::SetMaintenance(bool isMaintenance) {
    // Stopped in either case, so that a repeated answer does not leave two routines asking.
    if (routineService) routineService->TryStopRoutine(requestProcess);
    if (isMaintenance) {
        if (routineService) requestProcess = routineService->StartRoutine(AskAgain());
        // IsMaintenance looks only for the key, so its end has to remove the key: a 0 would still
        // count as maintenance.
        Preferences::SetWhole(Constants::Prefs::Maintenance, 1);
    } else {
        Preferences::Remove(Constants::Prefs::Maintenance);
    }
    OnMaintenanceChanged.Raise(isMaintenance);
}

// Each answer sets the maintenance anew, which ends this routine or starts it again.
Routine SettingsDataMock::AskAgain() {
    while (true) {
        // The pause comes first, because an answer has only just arrived.
        co_await Seconds(secondsBetweenQuestions);
        Services::Get<HttpProvider>("settingsHttpProvider")->Request();
    }
}

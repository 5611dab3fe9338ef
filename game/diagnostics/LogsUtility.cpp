/*
 * Passes log lines on to the game server through the network service, and reports once how the
 * game was installed. A stored preference remembers that the report was made.
 */
#include "game/diagnostics/LogsUtility.h"

#include "engine/App.h"
#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "game/core/VersionManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

#include <fmt/format.h>

namespace {

constexpr std::string_view AppInstallModeKey = "APP_INSTALL_MODE_KEY";

}

LogsUtility::LogsUtility(Ref<NetworkService> networkService) : networkService(networkService) {}

void LogsUtility::SendLog(std::string_view place, std::string_view log) {
    networkService->SendLog(place, log);
}

void LogsUtility::LogAppInstallMode() {
    const Ref<IEnvironmentService> environment = Services::Get<IEnvironmentService>();
    // When the environment or the version manager is not there yet, it leaves without a mark, so
    // that a later call can still report.
    if (!environment || !VersionManager::I || Preferences::Whole(AppInstallModeKey) == 1) return;
    SendLog("", fmt::format("server : {} {} Client : {} AppInstallMode : {}",
                            VersionManager::ParseEnvironmentString(environment->CurrentEnvironment(), false),
                            Services::Get<IDataService>()->Settings().General.CurrentServerVersion,
                            App::Version(), Services::Get<IPhone>()->InstallMode()));
    // Marked only after sending, so an exception before this line leaves the report open for the
    // next call.
    Preferences::SetWhole(AppInstallModeKey, 1);
}

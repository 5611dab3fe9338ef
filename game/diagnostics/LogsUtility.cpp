#include "game/diagnostics/LogsUtility.h"

#include "engine/App.h"
#include "engine/store/Preferences.h"
#include "game/core/Services.h"
#include "game/core/SettingsDataMock.h"
#include "game/core/VersionManager.h"
#include "game/net/NetworkService.h"

#include <fmt/format.h>

namespace {

constexpr std::string_view sentKey = "APP_INSTALL_MODE_KEY";

}

LogsUtility::LogsUtility(Ref<NetworkService> networkService) : networkService(networkService) {}

void LogsUtility::SendLog(std::string_view place, std::string_view log) {
    networkService->SendLog(place, log);
}

void LogsUtility::LogAppInstallMode() {
    const Ref<IEnvironmentService> environment = Services::Get<IEnvironmentService>();
    if (!environment || !VersionManager::I || Preferences::Whole(sentKey) == 1) return;
    SendLog("LogAppInstallMode",
            fmt::format("environment: {}; server: {}; client: {}",
                        VersionManager::ParseEnvironmentString(environment->CurrentEnvironment(), false),
                        Services::Get<SettingsDataMock>()->currentServerVersion, App::Version()));
    Preferences::SetWhole(sentKey, 1);
}

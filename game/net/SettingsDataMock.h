#pragma once
#include "engine/scene/Event.h"

#include <string>
#include <string_view>

class IRoutineService;

// What the init server has said: where the other servers are, and whether players can play. While they
// cannot, it is asked again every ten seconds.
class SettingsDataMock : public Host {
public:
    SettingsDataMock();

    static inline Event<const std::string&> OnAssetsUrlFetched;
    Event<bool> OnMaintenanceChanged; // with each answer, also when it changes nothing

    // Both addresses end with a "/". Empty before the first answer.
    std::string actualServerUrl;
    const std::string& AssetsUrl() const { return assetsUrl; }
    void SetAssetsUrl(std::string_view url);

    std::string currentServerVersion;
    bool forceUpdate = false; // this version of the game is too old

    // Remembered over restarts.
    bool IsMaintenance() const;
    void SetMaintenance(bool isMaintenance);

private:
    Routine AskAgain();

    std::string assetsUrl;
    Ref<IRoutineService> routineService;
    Handle requestProcess;
};

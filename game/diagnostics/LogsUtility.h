#pragma once
#include "engine/scene/Host.h"

#include <string_view>

class NetworkService;

// Sends lines of the log to the team.
class LogsUtility : public Host {
public:
    explicit LogsUtility(Ref<NetworkService> networkService);

    void SendLog(std::string_view place, std::string_view log);
    // Once after the game was installed: which version plays with which servers.
    void LogAppInstallMode();

private:
    Ref<NetworkService> networkService;
};

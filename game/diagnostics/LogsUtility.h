#pragma once
#include "engine/scene/Host.h"

#include <string_view>

class NetworkService;

// Tells the game server what the team wants to know of games out there.
class LogsUtility : public Host {
public:
    explicit LogsUtility(Ref<NetworkService> networkService);

    void SendLog(std::string_view place, std::string_view log);
    // Once after the game was installed: which version plays with which servers, and how it came here.
    void LogAppInstallMode();

private:
    Ref<NetworkService> networkService;
};

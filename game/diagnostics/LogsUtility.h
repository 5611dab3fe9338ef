#pragma once
#include "engine/scene/Host.h"

#include <string>

class NetworkService;

// Tells the team about what happens on players' phones.
class LogsUtility : public Host {
public:
    explicit LogsUtility(Ref<NetworkService> networkService);

    void SendLog(const std::string& place, const std::string& log);
    // Once for each installation.
    void LogAppInstallMode();

private:
    Ref<NetworkService> networkService;
};

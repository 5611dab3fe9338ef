#pragma once
#include "engine/scene/Host.h"

#include <string>
#include <string_view>
#include <vector>

// Keeps what happened about the player's consent since the start, with the seconds at which it did.
class ConsentDebugger : public Host {
public:
    ConsentDebugger();

    void LogEvent(std::string_view eventName);

private:
    double sessionStartTime;
    std::vector<std::string> eventLog;
};

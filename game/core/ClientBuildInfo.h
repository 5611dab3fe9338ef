#pragma once
#include <string>

struct ClientBuildInfo {
    // Of the installed game, or "unknown".
    static std::string GetBuildNumber();
};

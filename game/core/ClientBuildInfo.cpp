/*
 * Asks the phone service for the build number, and turns an empty answer into a logged warning and
 * a fixed word.
 */
#include "game/core/ClientBuildInfo.h"

#include "engine/services/IPhone.h"
#include "engine/text/Log.h"
#include "game/services/Services.h"

std::string ClientBuildInfo::GetBuildNumber() {
    const std::string number = Services::Get<IPhone>()->BuildNumber();
    if (!number.empty()) return number;
    Log::Warning("[ClientBuildInfo] Failed to read Android build number: {}", "the device knows none");
    return "unknown";
}

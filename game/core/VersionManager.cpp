/*
 * Turns an AppEnvironment into the name of its enumerator, in capitals on request, and makes the
 * first instance created the shared one; later instances leave it alone.
 */
#include "game/core/VersionManager.h"

#include "engine/scene/EnumNames.h"

#include <algorithm>
#include <cctype>

std::string VersionManager::ParseEnvironmentString(AppEnvironment environment, bool toUpper) {
    std::string name(EnumNames<AppEnvironment>::Of(environment));
    // The letter is taken as unsigned char because std::toupper is undefined for negative values.
    if (toUpper)
        std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::toupper(letter); });
    return name;
}

void VersionManager::Created() {
    if (!I) I = this;
}

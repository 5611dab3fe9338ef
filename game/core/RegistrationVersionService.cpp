/*
 * Keeps the registration version as text in the preferences; reader and writer share one key, so
 * that both meet the same entry.
 */
#include "game/core/RegistrationVersionService.h"

#include "engine/store/Preferences.h"
#include "engine/text/Log.h"

namespace {

constexpr std::string_view versionKey = "registration_version";

}

std::string RegistrationVersionService::Version() const {
    return Preferences::Text(versionKey);
}

void RegistrationVersionService::SetVersion(std::string_view version) {
    Preferences::SetText(versionKey, version);
    Log::Info("Registration Version = {}", version);
}

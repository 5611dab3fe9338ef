/*
 * Compares the policy version kept in the preferences with the one built in, and clears the stored
 * consent when the kept one is lower. Then it writes the new version, so later starts skip the
 * clearing.
 */
#include "game/ads/ConsentCacheCleaner.h"

#include "engine/services/IConsent.h"
#include "engine/store/Preferences.h"
#include "game/basics/LogProvider.h"
#include "game/services/Services.h"

#include <exception>

namespace {

// Raising this makes an installation clear its consent once more: a stored 1 is below 2.
constexpr int currentPolicyVersion = 1;
constexpr std::string_view policyVersionKey = "consent_policy_version";

const EngineLog& logger = LogProvider::GetLogger("ConsentCacheCleaner");

// The game starts also if the phone does not forget them.
void ClearNative() {
    const Ref<IConsent> consent = Services::Get<IConsent>();
    if (!consent) return;
    try {
        consent->Clear();
        logger.Info("Android consent cache cleared");
    } catch (const std::exception& error) {
        logger.Error("Android clear failed: {}", error.what());
    }
}

}

void ConsentCacheCleaner::ClearIfNeeded() {
    const std::int64_t version = Preferences::Whole(policyVersionKey);
    if (version >= currentPolicyVersion) return;
    logger.Info("Policy version changed {} → {}. Clearing consent cache.", version, currentPolicyVersion);
    ClearNative();
    // Reached also when the clearing has thrown, since ClearNative logs the exception and returns.
    Preferences::SetWhole(policyVersionKey, currentPolicyVersion);
}

void ConsentCacheCleaner::ForceReset() {
    logger.Info("ForceReset called");
    ClearNative();
    Preferences::Remove(policyVersionKey);
}

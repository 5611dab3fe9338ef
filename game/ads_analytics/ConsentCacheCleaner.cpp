/*
 * Clears the stored consent when the policy version in the preferences is below the current one,
 * then stores the current version so that later calls return at once.
 */
#include "game/ads_analytics/ConsentCacheCleaner.h"

#include "engine/services/IConsent.h"
#include "engine/store/Preferences.h"
#include "game/core/Services.h"
#include "game/data/LogProvider.h"

namespace {

// Raising this to 2 makes a stored 1 too low, so the consent is cleared once more.
constexpr int currentPolicyVersion = 1;
constexpr std::string_view policyVersionKey = "consent_policy_version";

}

void ConsentCacheCleaner::ClearIfNeeded() {
    const std::int64_t version = Preferences::Whole(policyVersionKey);
    if (version >= currentPolicyVersion) return;
    LogProvider::GetLogger("ConsentCacheCleaner")
        .Info("Policy version changed {} → {}. Clearing consent cache.", version, currentPolicyVersion);
    if (const Ref<IConsent> consent = Services::Get<IConsent>()) consent->Clear();
    Preferences::SetWhole(policyVersionKey, currentPolicyVersion);
}

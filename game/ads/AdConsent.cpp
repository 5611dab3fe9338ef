/*
 * Works out from the advertising region whether the player's consent counts as given, and reports
 * it. ReportAdConsent first logs the region and the state of consent, then sends two analytics
 * events, and last passes the same result to product analytics, if that may be called yet.
 */
#include "game/ads/AdConsent.h"

#include "engine/services/IAnalytics.h"
#include "game/ads/ConsentDebugger.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/services/CloudServicesInitializer.h"
#include "game/services/Services.h"

#include <exception>

namespace {

const EngineLog& logger = LogProvider::GetLogger("AdConsent");

// Only some countries want the player to be asked.
bool HasConsent(const IAdvertising::Region& region) {
    // Where no consent is needed it counts as given, and the debugger is not asked. Elsewhere both
    // of its checks have to hold: with needsConsent true and no TCF signal, the result is false.
    return !region.needsConsent || (ConsentDebugger::IsGdprRegion() && ConsentDebugger::HasAnyTcfSignal());
}

// The statistics ask for themselves when they start later.
void ApplyConsentToProductAnalytics(ConsentDebugger& consentDebugger, bool hasConsent) {
    // Nothing is stored here for later; the log line is all that remains of the value in this
    // case.
    if (!CloudServicesInitializer::AllowApiCalls())
        return consentDebugger.LogEvent(fmt::format("Consent deferred: hasConsent={}", hasConsent));
    // A standard exception from the service ends as a warning, so it does not reach the caller of
    // ReportAdConsent.
    try {
        Services::Get<IAnalytics>()->SetConsent(hasConsent);
        consentDebugger.LogEvent(fmt::format("Consent set: hasConsent={}", hasConsent));
    } catch (const std::exception& error) {
        logger.Warn("The statistics do not take the consent: {}", error.what());
    }
}

}

void ReportAdConsent(ConsentDebugger& consentDebugger, const IAdvertising::Region& region) {
    constexpr std::string_view label = "SdkInitialized";
    consentDebugger.LogEvent(fmt::format("Country={} | Geography={} | IsReady={}", region.country,
                                         region.needsConsent ? "GDPR" : "Other", region.isReady));
    consentDebugger.DumpNativeConsentState(label);
    consentDebugger.DumpMediationState(label, region);
    AnalyticsManager::CallGdprRegionEvent(region.needsConsent);
    const bool hasConsent = HasConsent(region);
    logger.Info("[ConsentEvent] Geography={}, hasConsent(TCF/GPP)={}", region.needsConsent ? "GDPR" : "Other",
                hasConsent);
    AnalyticsManager::CallConsentEvent(hasConsent);
    ApplyConsentToProductAnalytics(consentDebugger, hasConsent);
}

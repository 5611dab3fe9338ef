/*
 * Starts attribution when the environment service reports a switch, passes on the player's
 * consent, and then asks for the device id that GetAdid returns. Setup has to come first, since
 * nothing starts until it has subscribed.
 */
#include "game/ads_analytics/AttributionService.h"

#include "engine/services/IAttribution.h"
#include "engine/services/IConsent.h"
#include "game/core/Services.h"

#include <fmt/format.h>

void AttributionService::Setup(Ref<IEnvironmentService> environmentService,
                               Ref<ConsentDebugger> newConsentDebugger) {
    // Stored before subscribing, so that a start finds it in place.
    consentDebugger = newConsentDebugger;
    environmentService->OnEnvironmentSwitch.Add(this, &AttributionService::StartAttribution);
}

void AttributionService::StartAttribution(AppEnvironment environment) {
    const Ref<IAttribution> attribution = Services::Get<IAttribution>();
    if (!attribution) return;
    const Ref<IConsent> consent = Services::Get<IConsent>();
    // Where there is no consent service, consent counts as given; otherwise its answer decides.
    const bool hasConsent = !consent || consent->IsGiven();
    // Each environment other than Prod runs as a sandbox.
    attribution->Start({.appToken = "pipwright", .isSandbox = environment != AppEnvironment::Prod});
    attribution->SetConsent(hasConsent);
    if (consentDebugger)
        consentDebugger->LogEvent(fmt::format("Attribution started, consent: {}", hasConsent));
    Start(AskDeviceId());
}

Routine AttributionService::AskDeviceId() {
    const std::string id = co_await Services::Get<IAttribution>()->DeviceId();
    // An empty answer leaves an id from an earlier start in place.
    if (!id.empty()) adid = id;
}

/*
 * Passes what players do on to three services: attribution, the product and the engine's own
 * statistics. The overrides also let the base class log the call. Init settles isInitialized in
 * three ways: attribution waits for an answer, the product takes the state of the cloud services
 * or listens for it, and the engine is ready at once. The product's SetUserId also raises a static
 * flag, and AppMinimizer waits for it before it sends session events.
 */
#include "game/analytics/AnalyticsSystems.h"

#include "engine/text/Utf8.h"
#include "game/ads/ConsentDebugger.h"
#include "game/analytics/AttributionService.h"
#include "game/basics/LogProvider.h"
#include "game/services/CloudServicesInitializer.h"
#include "game/services/Services.h"

namespace {

constexpr const char* keyCallbackParameterUserId = "ServerUserID";
constexpr int maxParamValueLength = 90; // as the service counts: in units of UTF-16

IAnalytics& Product() {
    return *Services::Get<IAnalytics>();
}
IAnalytics& Engine() {
    return *Services::Get<IAnalytics>("engine");
}

// How much of the text the service takes.
std::size_t AcceptedSize(std::string_view text) {
    // Size follows next only after a character has been counted, so it always lies on a
    // character's boundary and no UTF-8 sequence is cut in two.
    std::size_t size = 0;
    for (std::size_t next = 0, length = 0; next < text.size(); size = next) {
        // A character above 0xffff takes two units in UTF-16. After 89 plain letters such a one
        // makes 91, so it is left out whole and the text ends at 89 units.
        length += Utf8::Next(text, next) > 0xffff ? 2 : 1;
        if (length > maxParamValueLength) break;
    }
    return size;
}

}

// --- Attribution

void AttributionAnalyticsSystem::Init() {
    Start(AskWhetherOn());
}

Routine AttributionAnalyticsSystem::AskWhetherOn() {
    // Until the answer arrives isInitialized stays false, so Init may return before this service
    // is ready.
    isInitialized = co_await Services::Get<IAttribution>()->IsOn();
}

void AttributionAnalyticsSystem::SetUserId(const std::string& id) {
    AnalyticsSystem::SetUserId(id);
    Services::Get<IAttribution>()->SetCommonValue(keyCallbackParameterUserId, id);
}

void AttributionAnalyticsSystem::SendEvent(const std::string& eventName,
                                           const AnalyticParameters& parameters) {
    const AttributionEvents kind = AttributionService::KindOf(eventName);
    // An event that is not in the table of AttributionService is left out here, before it reaches
    // the log.
    if (kind == AttributionEvents::None) return;
    if (std::optional<AttributionEvent> event = AttributionService::Create(kind)) {
        for (const AnalyticParameter& parameter : parameters) {
            // The service takes text only, so numbers are turned into text too.
            event->values.emplace_back(parameter.name, GetParameterValue(parameter));
        }
        event->Track();
    }
    AnalyticsSystem::SendEvent(eventName, parameters);
}

// --- The product

void ProductAnalyticsSystem::Init() {
    // If the cloud services are already up there is no event to wait for, and the answer is taken
    // at once.
    if (CloudServicesInitializer::AllowApiCalls()) return TakeAnswer(true);
    CloudServicesInitializer::OnInitialized.AddForNow(this, &ProductAnalyticsSystem::TakeAnswer);
}

// After a failure it may still be asked for once more.
void ProductAnalyticsSystem::TakeAnswer(bool successful) {
    isInitialized = successful;
    Logger().Info("initialized: {}", successful);
    if (!successful) return;
    // Only a success ends the listening. After a failure the handler stays, so a later success can
    // still switch the service on.
    StopListening();
    const bool hasConsent = ConsentDebugger::HasMeasurementConsent();
    Product().SetOn(true);
    Product().SetConsent(hasConsent);
    Logger().Info("consent: {}", hasConsent);
}

void ProductAnalyticsSystem::SetUserId(const std::string& id) {
    AnalyticsSystem::SetUserId(id);
    // The flag is static and is never lowered again: once any user id was set, the coroutines in
    // AppMinimizer go on.
    isReadyToSendEvents = true; // also if the service does not take it
    Product().SetUserId(id);
}

void ProductAnalyticsSystem::SetUserProperty(const std::string& name, const std::string& value) {
    AnalyticsSystem::SetUserProperty(name, value);
    Product().SetUserProperty(name, value);
}

void ProductAnalyticsSystem::AdvanceToEvent(const std::string& screenName, const std::string& aaid) {
    AnalyticsSystem::AdvanceToEvent(screenName, aaid);
    // This goes through SendEvent, so the screen name is shortened like any other text, and the
    // log shows a second line for the event.
    SendEvent("screen_view", {{"screen_name", screenName}, {"aaid", aaid}});
}

void ProductAnalyticsSystem::SendEvent(const std::string& eventName, const AnalyticParameters& parameters) {
    AnalyticsSystem::SendEvent(eventName, parameters);
    // The caller's parameters are const and go to other services as well, so the shortening is
    // done on a copy.
    msgParameters = parameters;
    for (AnalyticParameter& parameter : msgParameters) {
        // Only text is shortened; numbers pass unchanged. AcceptedSize never exceeds the present
        // size, so resize only cuts.
        if (auto* const text = std::get_if<std::string>(&parameter.value)) text->resize(AcceptedSize(*text));
    }
    Product().LogEvent(eventName, msgParameters);
}

void ProductAnalyticsSystem::SetAttribution(const AttributionData& attribution) {
    AnalyticsSystem::SetAttribution(attribution);
    Product().LogEvent("campaign_details", {{"source", attribution.network},
                                            {"medium", attribution.adgroup},
                                            {"campaign", attribution.campaign},
                                            {"term", attribution.trackerName},
                                            {"creative_name", attribution.creative},
                                            {"aclid", attribution.clickLabel},
                                            {"cp1", attribution.trackerToken}});
}

// --- The engine

void EngineAnalyticsSystem::Init() {
    Engine().SetOn(true);
    // The base class sets isInitialized, with no answer to wait for.
    AnalyticsSystem::Init();
}

void EngineAnalyticsSystem::AdvanceToEvent(const std::string& screenName, const std::string& aaid) {
    AnalyticsSystem::AdvanceToEvent(screenName, aaid);
    // The service gets the screen's name alone; aaid appears only in the log.
    Engine().LogScreen(screenName);
}

void EngineAnalyticsSystem::SendEvent(const std::string& eventName, const AnalyticParameters& parameters) {
    AnalyticsSystem::SendEvent(eventName, parameters);
    // An event without a name is logged, but not passed on.
    if (!eventName.empty()) Engine().LogEvent(eventName, parameters);
}

/*
 * Writes to the log what a service is told, as the common part that the derived services call
 * beside their own sending. Nothing is sent from here. The one state is isInitialized, which
 * CanSendEvent returns, with a warning in the log when it is false.
 */
#include "game/analytics/AnalyticsSystem.h"

#include "engine/text/Json.h"
#include "game/analytics/AttributionService.h"
#include "game/basics/LogProvider.h"

#include <typeinfo>

const EngineLog& AnalyticsSystem::Logger() const {
    // The object has virtual methods, so typeid gives its derived type, and each service gets the
    // logger of its own class.
    return LogProvider::GetLogger(typeid(*this));
}

bool AnalyticsSystem::CanSendEvent() const {
    if (!isInitialized) Logger().Warn("not initialized, you can't send event");
    return isInitialized;
}

void AnalyticsSystem::SetUserId(const std::string& id) {
    Logger().Debug("set user id [{}]", id);
}

void AnalyticsSystem::SetUserProperty(const std::string& name, const std::string& value) {
    Logger().Debug("set user property [{}:{}]", name, value);
}

void AnalyticsSystem::AdvanceToEvent(const std::string& screenName, const std::string& aaid) {
    Logger().Debug("sending advance to [{}] screen event. [aaid]: {}", screenName, aaid);
}

void AnalyticsSystem::SendEvent(const std::string& eventName, const AnalyticParameters& parameters) {
    const EngineLog& logger = Logger();
    // The text is put together only if the log takes it, as this runs for every event passed here.
    if (!logger.IsDebugEnabled()) return;
    std::string text;
    for (const AnalyticParameter& parameter : parameters) {
        text +=
            fmt::format("{}{} : {}", text.empty() ? "" : ", ", parameter.name, GetParameterValue(parameter));
    }
    logger.Debug("sending event [{}] with parameters [{}]", eventName, text);
}

void AnalyticsSystem::SetAttribution(const AttributionData& attribution) {
    Logger().Debug("Set Attribution {}", Json::Write(attribution));
}

std::string AnalyticsSystem::GetParameterValue(const AnalyticParameter& parameter) {
    // Whatever type the value holds, fmt turns it into text.
    return std::visit([](const auto& value) { return fmt::format("{}", value); }, parameter.value);
}

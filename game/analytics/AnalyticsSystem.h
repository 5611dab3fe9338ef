#pragma once
#include "engine/scene/Component.h"
#include "game/analytics/AnalyticsTypes.h"

#include <string>

class EngineLog;
struct AttributionData;

// One of the services that are told what players do. The log shows what each of them was told.
class AnalyticsSystem : public Component {
public:
    // Finds out whether the service is ready, which may take a while.
    virtual void Init() { isInitialized = true; }
    bool IsInitialized() const { return isInitialized; }
    // If not, the log has a warning: what was to be told is lost.
    bool CanSendEvent() const;

    virtual void SetUserId(const std::string& id);
    virtual void SetUserProperty(const std::string& name, const std::string& value);
    virtual void AdvanceToEvent(const std::string& screenName, const std::string& aaid);
    virtual void SendEvent(const std::string& eventName, const AnalyticParameters& parameters);
    virtual void SetAttribution(const AttributionData& attribution);

protected:
    static std::string GetParameterValue(const AnalyticParameter& parameter);
    const EngineLog& Logger() const;

    bool isInitialized = false;
};

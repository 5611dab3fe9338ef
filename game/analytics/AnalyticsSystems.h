#pragma once
#include "game/analytics/AnalyticsSystem.h"

// Which advertisements bring players who stay: it is told of the few events that show it.
class AttributionAnalyticsSystem : public AnalyticsSystem {
public:
    void Init() override;
    void SetUserId(const std::string& id) override;
    void SendEvent(const std::string& eventName, const AnalyticParameters& parameters) override;

private:
    Routine AskWhetherOn();
};

// How the game is played. It is told of everything, once the phone has been found to have what it needs.
class ProductAnalyticsSystem : public AnalyticsSystem {
public:
    // Since it knows whose events these are.
    static bool IsReadyToSendEvents() { return isReadyToSendEvents; }

    void Init() override;
    void SetUserId(const std::string& id) override;
    void SetUserProperty(const std::string& name, const std::string& value) override;
    void AdvanceToEvent(const std::string& screenName, const std::string& aaid) override;
    void SendEvent(const std::string& eventName, const AnalyticParameters& parameters) override;
    void SetAttribution(const AttributionData& attribution) override;

private:
    void TakeAnswer(bool successful);

    static inline bool isReadyToSendEvents = false;
    AnalyticParameters msgParameters; // of the present event
};

// The engine's own statistics, which need nobody's leave.
class EngineAnalyticsSystem : public AnalyticsSystem {
public:
    void Init() override;
    void AdvanceToEvent(const std::string& screenName, const std::string& aaid) override;
    void SendEvent(const std::string& eventName, const AnalyticParameters& parameters) override;
};

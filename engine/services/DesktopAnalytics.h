/*
 * Keeps analytics calls in public fields instead of sending them. Events and screens are kept only
 * while isOn, which starts as false, so whatever is logged before SetOn(true) is dropped. User id,
 * properties and consent are stored in any case.
 */
#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IAnalytics.h"

#include <map>

// Counts on this computer only, and keeps the last events for tests to look at.
class DesktopAnalytics : public DesktopService, public IAnalytics {
public:
    struct Counted {
        std::string name;
        std::vector<AnalyticsValue> values;
    };
    std::vector<Counted> events;
    std::vector<std::string> screens;
    std::map<std::string, std::string> userProperties;
    std::string userId;
    bool isOn = false;
    // Only noted: whether an event is kept depends on isOn alone.
    bool hasConsent = true;

    void SetOn(bool isNowOn) override { isOn = isNowOn; }
    void SetConsent(bool isGiven) override { hasConsent = isGiven; }
    void SetUserId(const std::string& id) override { userId = id; }
    void SetUserProperty(const std::string& name, const std::string& value) override {
        // A later value replaces the earlier one.
        userProperties[name] = value;
    }
    void LogEvent(const std::string& name, const std::vector<AnalyticsValue>& values) override {
        if (isOn) Keep(events, {name, values});
    }
    void LogScreen(const std::string& name) override {
        if (isOn) Keep(screens, name);
    }
};

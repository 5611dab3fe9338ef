#pragma once
#include <cstdint>
#include <string>
#include <variant>
#include <vector>

struct AnalyticsValue {
    std::string name;
    std::variant<std::string, std::int64_t, double> value;
};

// Counts what players do: named events, each with some values.
class IAnalytics {
public:
    virtual ~IAnalytics() = default;

    // Nothing is counted before it is switched on.
    virtual void SetOn(bool isOn) = 0;
    virtual void SetConsent(bool isGiven) = 0;

    virtual void SetUserId(const std::string& id) = 0;
    virtual void SetUserProperty(const std::string& name, const std::string& value) = 0;

    virtual void LogEvent(const std::string& name, const std::vector<AnalyticsValue>& values) = 0;
    virtual void LogScreen(const std::string& name) = 0;
};

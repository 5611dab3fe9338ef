/*
 * Records what the game tells the attribution service and answers its questions from public
 * fields, which can be changed beforehand. Events are kept whether or not Start was called or
 * consent given.
 */
#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IAttribution.h"

#include <map>
#include <optional>

// Keeps what it was told, for tests to look at.
class DesktopAttribution : public DesktopService, public IAttribution {
public:
    struct Logged {
        std::string token;
        Values values;
    };
    // A second start replaces the options of the first.
    std::optional<Options> options; // once it was started
    std::vector<Logged> events;
    std::map<std::string, std::string> commonValues;
    bool hasConsent = true;
    bool isOn = true;
    std::string deviceId = "desktop";

    // The service has found out where the player came from.
    void FindSource(const InstallSource& source) { RaiseLater(OnSourceChanged, source); }

    void Start(const Options& startOptions) override { options = startOptions; }
    AsyncResult<bool> IsOn() override {
        // The lambda holds this rather than a copy, so the answer is what isOn says when the
        // lambda runs.
        return AnswerLater([this] { return isOn; });
    }
    void SetConsent(bool isGiven) override { hasConsent = isGiven; }
    AsyncResult<std::string> DeviceId() override {
        return AnswerLater([this] { return deviceId; });
    }
    void SetCommonValue(const std::string& name, const std::string& value) override {
        // An empty value takes the name out, so none set here is ever stored as empty.
        if (value.empty()) {
            commonValues.erase(name);
        } else {
            commonValues[name] = value;
        }
    }
    void LogEvent(const std::string& token, const Values& values) override { Keep(events, {token, values}); }
};

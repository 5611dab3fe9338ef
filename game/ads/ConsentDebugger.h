#pragma once
#include "engine/scene/Host.h"
#include "engine/services/IAdvertising.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Reads what the player has allowed advertisers to do, and keeps what has happened about it since the start,
// with the seconds at which it did.
class ConsentDebugger : public Host {
public:
    ConsentDebugger();

    void LogEvent(std::string_view eventName);
    // All that the phone has of the player's answers.
    void DumpNativeConsentState(std::string_view label);
    // What the advertising network makes of them, and of the place where he is if that is known.
    void DumpMediationState(std::string_view label, const std::optional<IAdvertising::Region>& region = {});

    // One of the answers. In place of one that there is not, a word in angle brackets tells why.
    static std::string Read(const std::string& key);
    // Whether the player was asked, whatever he said.
    static bool HasAnyTcfSignal();
    static bool IsGdprRegion();
    // Nobody needs to be asked elsewhere.
    static bool HasMeasurementConsent() { return !IsGdprRegion() || HasAnyTcfSignal(); }

private:
    double sessionStartTime;
    std::vector<std::string> eventLog;
};

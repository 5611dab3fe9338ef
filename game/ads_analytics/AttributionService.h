#pragma once
#include "engine/scene/Component.h"
#include "game/ads_analytics/ConsentDebugger.h"

#include <string>

// Finds out which advertisement brought the player.
class AttributionService : public Component {
public:
    void Setup(Ref<ConsentDebugger> newConsentDebugger) { consentDebugger = newConsentDebugger; }

    // Once it is known whether this is a real player, or one of the team.
    void StartAttribution(bool isSandbox);

    // Of this device, as the service knows it. May be empty.
    static const std::string& GetAdid() { return adid; }

private:
    Routine AskDeviceId();

    static inline std::string adid;
    Ref<ConsentDebugger> consentDebugger;
};

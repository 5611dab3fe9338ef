#pragma once
#include "engine/scene/Component.h"
#include "game/ads_analytics/ConsentDebugger.h"
#include "game/core/IEnvironmentService.h"

#include <string>

// Finds out which advertisement brought the player.
class AttributionService : public Component {
public:
    // Starts as soon as it is known whether this is a real player, or one of the team.
    void Setup(Ref<IEnvironmentService> environmentService, Ref<ConsentDebugger> newConsentDebugger);

    // Of this device, as the service knows it. May be empty.
    static const std::string& GetAdid() { return adid; }

private:
    void StartAttribution(AppEnvironment environment);
    Routine AskDeviceId();

    static inline std::string adid;
    Ref<ConsentDebugger> consentDebugger;
};

#pragma once
#include "engine/scene/Component.h"
#include "game/ads_analytics/ConsentDebugger.h"

#include <string>

class IEnvironmentService;

// Finds out which advertisement brought the player, once it is known whether he is a real one.
class AttributionService : public Component {
public:
    void Setup(Ref<IEnvironmentService> environmentService, Ref<ConsentDebugger> consentDebugger);

    // Of this device, as the service knows it. May be empty.
    static const std::string& GetAdid() { return adid; }

private:
    void StartAttribution(bool isSandbox);

    static inline std::string adid;
    Ref<ConsentDebugger> consentDebugger;
};

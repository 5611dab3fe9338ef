#pragma once
#include "engine/scene/Event.h"

#include <cstdint>

enum class AppEnvironment : std::uint8_t { Dev, Stage, Prod, Sandbox };

// Which servers the game talks to: the real ones, or the team's. The init server tells it once; what it says
// later changes nothing.
class IEnvironmentService {
public:
    virtual ~IEnvironmentService() = default;

    Event<AppEnvironment> OnEnvironmentSwitch;

    virtual AppEnvironment CurrentEnvironment() const = 0;
    virtual void SetCurrentEnvironment(AppEnvironment environment) = 0;
    // Whether it is known.
    virtual bool IsSet() const = 0;
    virtual void SetIsSet(bool isSet) = 0;
};

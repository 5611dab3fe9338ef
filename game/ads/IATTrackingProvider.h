#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Host.h"

#include <cstdint>

// Whether the player lets the game follow him into other apps.
enum class ATTrackingStatus : std::uint8_t { NotDetermined, Restricted, Denied, Authorized };

class IATTrackingProvider {
public:
    virtual ~IATTrackingProvider() = default;

    virtual AsyncResult<ATTrackingStatus> RequestTracking() = 0;
    virtual ATTrackingStatus GetCurrentStatus() const = 0;
};

// For phones that do not ask.
class DefaultATTrackingProvider : public Host, public IATTrackingProvider {
public:
    AsyncResult<ATTrackingStatus> RequestTracking() override;
    ATTrackingStatus GetCurrentStatus() const override { return ATTrackingStatus::Authorized; }
};

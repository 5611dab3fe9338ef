#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <string_view>

// Hears from the phone whether the player lets the game follow him into other apps, and tells those who
// follow. Only iPhones ask him.
class IOSAuthorizationTrackingInitializer : public Component {
public:
    static inline Ref<IOSAuthorizationTrackingInitializer> I;
    static inline Event<bool> OnAuthorizationTrackingUpdated;

    static constexpr std::string_view requiredVersion = "14.0"; // of iOS, since when it asks

    static bool IsAuthorizationTrackingRequired() { return false; }

    void NotifyTrackingResult(bool enabled) { SetEnabledAuthorizationTracking(enabled); }
    void SetEnabledAuthorizationTracking(bool enabled);

    bool IsSet() const { return isSet; } // he has answered
    bool IsEnabled() const { return isEnabled; }

protected:
    void Created() override { I = this; }

private:
    bool isSet = false;
    bool isEnabled = false;
};

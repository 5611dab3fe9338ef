/*
 * Keeps the player's answer and announces it to the listeners.
 */
#include "game/ads/IOSAuthorizationTrackingInitializer.h"

#include "engine/text/Log.h"

void IOSAuthorizationTrackingInitializer::SetEnabledAuthorizationTracking(bool enabled) {
    Log::Info("[iOSAdsInitializer] SetEnabledAuthorizationTracking {}", enabled ? "True" : "False");
    // Both fields are set before the event, so a listener who asks for them gets the new answer.
    isSet = true;
    isEnabled = enabled;
    OnAuthorizationTrackingUpdated.Raise(enabled);
}

/*
 * Completes the request with the current status before handing it back, so nobody is asked.
 */
#include "game/ads/IATTrackingProvider.h"

AsyncResult<ATTrackingStatus> DefaultATTrackingProvider::RequestTracking() {
    const AsyncResult<ATTrackingStatus> result;
    result.Complete(GetCurrentStatus());
    return result;
}

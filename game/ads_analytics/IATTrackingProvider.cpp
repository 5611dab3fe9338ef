/*
 * Answers a tracking request at once with the current status, so the result is already complete
 * when returned.
 */
#include "game/ads_analytics/IATTrackingProvider.h"

AsyncResult<ATTrackingStatus> DefaultATTrackingProvider::RequestTracking() {
    const AsyncResult<ATTrackingStatus> result;
    result.Complete(GetCurrentStatus());
    return result;
}

#include "game/ads_analytics/AnalyticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/ads_analytics/AnalyticsHelper.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/ads_analytics/AttributionService.h"

void AddAnalyticsClasses() {
    Classes::Add<AnalyticsHelper>("AnalyticsHelper");
    Classes::Add<AnalyticsManager>("AnalyticsManager");
    Classes::Add<AttributionService>("AttributionService");
}

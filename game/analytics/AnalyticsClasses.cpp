/*
 * Registers the analytics components under text names, so that templates can refer to them. It has
 * to run before a template that names one of them is loaded.
 */
#include "game/analytics/AnalyticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/AnalyticsRegistrationHelper.h"
#include "game/analytics/AnalyticsSystems.h"
#include "game/analytics/AppMinimizer.h"
#include "game/analytics/AttributionService.h"

void AddAnalyticsClasses() {
    // Templates depend on the text and not on the type, so a class can be renamed as long as its
    // text stays.
    Classes::Add<AnalyticsHelper>("AnalyticsHelper");
    Classes::Add<AnalyticsManager>("AnalyticsManager");
    Classes::Add<AnalyticsRegistrationHelper>("AnalyticsRegistrationHelper");
    Classes::Add<AppMinimizer>("AppMinimizer");
    Classes::Add<AttributionAnalyticsSystem>("AttributionAnalyticsSystem");
    Classes::Add<AttributionService>("AttributionService");
    Classes::Add<EngineAnalyticsSystem>("EngineAnalyticsSystem");
    Classes::Add<ProductAnalyticsSystem>("ProductAnalyticsSystem");
}

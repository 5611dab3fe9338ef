/*
 * Registers the ad and analytics classes by name in one call. Each entry pairs a type with a
 * string spelled like it, and the headers above supply the full types that the template needs.
 */
#include "game/ads_analytics/AnalyticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/ads_analytics/AdsBannerView.h"
#include "game/ads_analytics/AfterSecondInterstitialView.h"
#include "game/ads_analytics/AnalyticsHelper.h"
#include "game/ads_analytics/AnalyticsManager.h"
#include "game/ads_analytics/AnalyticsRegistrationHelper.h"
#include "game/ads_analytics/AnalyticsSystems.h"
#include "game/ads_analytics/AppMinimizer.h"
#include "game/ads_analytics/AttributionService.h"
#include "game/ads_analytics/BeforeFirstInterstitialView.h"
#include "game/ads_analytics/IOSAuthorizationTrackingInitializer.h"
#include "game/ads_analytics/MediationAdManager.h"
#include "game/ads_analytics/RewardConfig.h"
#include "game/ads_analytics/RewardedIndicator.h"
#include "game/ads_analytics/VideoCard.h"

// The string is a literal of its own: renaming a C++ class leaves it unchanged, and whatever looks
// the class up by name depends on the string, not on the type. A new class needs both its header
// and a line here. The entries are mostly components, but RewardConfig is a data asset. Of the ad
// managers MediationAdManager is entered, while AdManagerBase has no line.
void AddAnalyticsClasses() {
    Classes::Add<AdsBannerView>("AdsBannerView");
    Classes::Add<AfterSecondInterstitialView>("AfterSecondInterstitialView");
    Classes::Add<AnalyticsHelper>("AnalyticsHelper");
    Classes::Add<AnalyticsManager>("AnalyticsManager");
    Classes::Add<AnalyticsRegistrationHelper>("AnalyticsRegistrationHelper");
    Classes::Add<AppMinimizer>("AppMinimizer");
    Classes::Add<AttributionAnalyticsSystem>("AttributionAnalyticsSystem");
    Classes::Add<AttributionService>("AttributionService");
    Classes::Add<BeforeFirstInterstitialView>("BeforeFirstInterstitialView");
    Classes::Add<EngineAnalyticsSystem>("EngineAnalyticsSystem");
    Classes::Add<IOSAuthorizationTrackingInitializer>("IOSAuthorizationTrackingInitializer");
    Classes::Add<ProductAnalyticsSystem>("ProductAnalyticsSystem");
    Classes::Add<MediationAdManager>("MediationAdManager");
    Classes::Add<RewardConfig>("RewardConfig");
    Classes::Add<RewardedIndicator>("RewardedIndicator");
    Classes::Add<VideoCard>("VideoCard");
}

#include "game/analytics/AnalyticsClasses.h"

#include "engine/scene/Classes.h"
#include "game/ads/AdsBannerView.h"
#include "game/ads/AfterSecondInterstitialView.h"
#include "game/ads/BeforeFirstInterstitialView.h"
#include "game/ads/IOSAuthorizationTrackingInitializer.h"
#include "game/ads/MediationAdManager.h"
#include "game/ads/RewardConfig.h"
#include "game/ads/RewardedIndicator.h"
#include "game/ads/VideoCard.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/AnalyticsRegistrationHelper.h"
#include "game/analytics/AnalyticsSystems.h"
#include "game/analytics/AppMinimizer.h"
#include "game/analytics/AttributionService.h"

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

/*
 * Ties each advertising component to a fixed string. The string does not follow the class when
 * that is renamed, so templates which use the name break unless it stays or they change with it. A
 * new component needs its line here before templates can name it.
 */
#include "game/ads/AdsClasses.h"

#include "engine/scene/Classes.h"
#include "game/ads/AdsBannerView.h"
#include "game/ads/AfterSecondInterstitialView.h"
#include "game/ads/BeforeFirstInterstitialView.h"
#include "game/ads/IOSAuthorizationTrackingInitializer.h"
#include "game/ads/MediationAdManager.h"
#include "game/ads/RewardConfig.h"
#include "game/ads/RewardedIndicator.h"
#include "game/ads/VideoCard.h"

void AddAdsClasses() {
    Classes::Add<AdsBannerView>("AdsBannerView");
    Classes::Add<AfterSecondInterstitialView>("AfterSecondInterstitialView");
    Classes::Add<BeforeFirstInterstitialView>("BeforeFirstInterstitialView");
    Classes::Add<IOSAuthorizationTrackingInitializer>("IOSAuthorizationTrackingInitializer");
    Classes::Add<MediationAdManager>("MediationAdManager");
    Classes::Add<RewardConfig>("RewardConfig");
    Classes::Add<RewardedIndicator>("RewardedIndicator");
    Classes::Add<VideoCard>("VideoCard");
}

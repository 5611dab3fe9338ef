#include "game/ads_analytics/InterstitialService.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/data/IDataService.h"
#include "game/data/UserData.h"

void InterstitialService::DecideAndShowInterstitialBetweenRounds() {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    if (!ads || dataService->User().noAds || !ads->isCountGamesEnoughForAds()) return;
    ads->ShowInterstitial(InterstitialSourceType::BetweenRounds, {});
}

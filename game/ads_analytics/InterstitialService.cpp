#include "game/ads_analytics/InterstitialService.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/data/IDataService.h"
#include "game/data/UserData.h"
#include "game/data/conditions/PW2591.h"
#include "game/net/NetworkService.h"
#include "game/ui/DialogManager.h"

void InterstitialService::DecideAndShowInterstitialBetweenRounds() {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    PW2591_ShowRoundSummaryCondition(dataService->Match()).SetGoWatchAdForReward(false);
    if (!ads || dataService->User().noAds || !ads->isCountGamesEnoughForAds()) {
        networkService->DeactivateRoundPause();
        return;
    }
    networkService->needToAwaitRoundStart = networkService->needOfflineRoundAwait = true;
    ads->ShowInterstitial(InterstitialSourceType::BetweenRounds, {this, &InterstitialService::GoOnWithMatch});
}

void InterstitialService::GoOnWithMatch() {
    networkService->needOfflineRoundAwait = false;
    networkService->ReturnToMissedGameAfterAd();
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
}

/*
 * Decides whether an ad comes between two screens, and lets the game go on either way.
 * ShouldWatchAd is the gate for both ways in. Between rounds the network service is told to wait
 * before the ad is asked for, and GoOnWithMatch is the callback that takes the match up again.
 */
#include "game/ads_analytics/InterstitialService.h"

#include "game/ads_analytics/AdManagerBase.h"
#include "game/data/IDataService.h"
#include "game/data/RoomData.h"
#include "game/data/UserData.h"
#include "game/data/conditions/PW2591.h"
#include "game/net/NetworkService.h"
#include "game/ui/DialogManager.h"

bool InterstitialService::ShouldWatchAd() const {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    return ads && !dataService->User().noAds && ads->isCountGamesEnoughForAds();
}

// Those of a match tell where it was.
void InterstitialService::DecideAndShowInterstitial(InterstitialSourceType source,
                                                    const Callback<>& afterAction) {
    if (!ShouldWatchAd()) return afterAction();
    const RoomData& room = dataService->Room();
    // ShouldWatchAd has just found the ad manager, so it is used here without another test.
    AdManagerBase::I->ShowInterstitial(
        source, afterAction, {}, {{"room_name", room.sceneName}, {"players_count", room.PlayersMin()}});
}

void InterstitialService::TryToShowInterstitialBetweenRounds() {
    // Reset before the decision, so the flag is off with or without an ad.
    PW2591_ShowRoundSummaryCondition(dataService->Match()).SetGoWatchAdForReward(false);
    if (!ShouldWatchAd()) {
        networkService->DeactivateRoundPause();
        return;
    }
    // Both are raised before the ad is asked for. A callback that came at once would otherwise
    // have its change to needOfflineRoundAwait overwritten.
    networkService->needToAwaitRoundStart = networkService->needOfflineRoundAwait = true;
    AdManagerBase::I->ShowInterstitial(InterstitialSourceType::BetweenRounds,
                                       {this, &InterstitialService::GoOnWithMatch});
}

void InterstitialService::GoOnWithMatch() {
    networkService->needOfflineRoundAwait = false;
    networkService->ReturnToMissedGameAfterAd();
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
}

#include "game/ads_analytics/AdManagerBase.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/UserData.h"

void AdManagerBase::Created() {
    if (!I) I = this;
}

bool AdManagerBase::isCountGamesEnoughForAds() const {
    return Services::Get<IDataService>()->User().gamesAmount.total > 0;
}

void AdManagerBase::ShowInterstitial(InterstitialSourceType, const Callback<>& afterAction,
                                     const std::string&, const std::vector<AnalyticParameter>&) {
    afterAction();
}

void AdManagerBase::ShowRewardedVideo(const std::string&, const Callback<>&, const Callback<>& failedAction,
                                      std::optional<RewardAdSourceType>) {
    failedAction();
}

#include "game/ads_analytics/AdManagerBase.h"

void AdManagerBase::Created() {
    if (!I) I = this;
}

void AdManagerBase::ShowInterstitial(InterstitialSourceType, const Action& afterAction, const std::string&,
                                     const std::vector<AnalyticParameter>&) {
    if (afterAction) afterAction();
}

void AdManagerBase::ShowRewardedVideo(const std::string&, const Action&, const Action& failedAction,
                                      std::optional<RewardAdSourceType>) {
    if (failedAction) failedAction();
}

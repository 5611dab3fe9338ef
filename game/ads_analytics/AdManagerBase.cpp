/*
 * Runs one rewarded ad at a time, from loading to its outcome. Started subscribes to the network's
 * events before StartAdvertising loads both units, and failed loads are repeated after a growing
 * wait. A request that can be met stores its callbacks and sets isAdServiceRunning; TakeReward
 * then notes the reward, and FinishRewarded, reached by a close or a failed show, calls one of the
 * two callbacks. The reward has to be reported before the close, or the request counts as failed.
 */
#include "game/ads_analytics/AdManagerBase.h"

#include "engine/services/IAdvertising.h"
#include "engine/text/Log.h"
#include "game/ads_analytics/AdIds.h"
#include "game/ads_analytics/RewardConfig.h"
#include "game/core/Services.h"
#include "game/data/EventListener.h"
#include "game/data/EventWrapper.h"
#include "game/data/IDataService.h"
#include "game/data/UserData.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr std::string_view usualPlacement = "VideoChipsDefault";
// The wait is two to the power of the attempt: 2, 4, 8 and so on, staying at 64 from the sixth on.
constexpr int mostDoublings = 6; // of the wait until the next attempt to load one

const AdIds& Units() {
    return Services::Get<IDataService>()->AdIds();
}

}

void AdManagerBase::Fields(FieldList& f) {
    f("OnGetReward", OnGetReward);
    f("OnAdServiceStarted", OnAdServiceStarted);
    f("OnAdServiceFinished", OnAdServiceFinished);
    f("rewardConfig", rewardConfig);
}

void AdManagerBase::Created() {
    if (!I) I = this;
}

void AdManagerBase::Started() {
    advertising = Services::Get<IAdvertising>();
    // Without a network nothing is subscribed or loaded, and ShowRewarded answers requests with
    // failedAction.
    if (!advertising) return;
    advertising->OnRewarded.Add(this, &AdManagerBase::TakeReward);
    advertising->OnClosed.Add(this, &AdManagerBase::FinishRewarded);
    advertising->OnShowFailed.Add(this, &AdManagerBase::FailRewarded);
    advertising->OnLoaded.Add(this, &AdManagerBase::ForgetFailures);
    advertising->OnLoadFailed.Add(this, &AdManagerBase::TryAgainLater);
    Start(StartAdvertising());
}

Routine AdManagerBase::StartAdvertising() {
    co_await advertising->Start();
    LoadRewardedAds();
}

void AdManagerBase::LoadRewardedAds() {
    for (const std::string& unit : {Units().RewardedDefault, Units().RewardedRefund}) {
        // A retry comes here for both units, whichever of them failed, so one that is already
        // loaded is skipped.
        if (!advertising->IsLoaded(unit)) advertising->Load(Ad::Format::Rewarded, unit);
    }
}

void AdManagerBase::TryAgainLater(const Ad&, const AdError&) {
    // One pending retry serves both units: a second failure during the wait neither adds a timer
    // nor raises the attempt count.
    if (retry) return;
    retryAttempt = std::min(retryAttempt + 1, mostDoublings);
    retry = CallLater(std::exp2(static_cast<float>(retryAttempt)), &AdManagerBase::LoadRewardedAds);
}

bool AdManagerBase::isCountGamesEnoughForAds() const {
    return Services::Get<IDataService>()->User().gamesAmount.total > 0;
}

void AdManagerBase::ShowInterstitial(InterstitialSourceType, const Callback<>& afterAction,
                                     const std::string&, const std::vector<AnalyticParameter>&) {
    afterAction();
}

// --- Rewarded ones

void AdManagerBase::ShowRewardedVideo(const std::string& placeName, const Callback<>& succeededAction,
                                      const Callback<>& failedAction, std::optional<RewardAdSourceType>) {
    ShowRewarded(Units().RewardedDefault, placeName.empty() ? std::string(usualPlacement) : placeName,
                 succeededAction, failedAction);
}

void AdManagerBase::ShowRewardedVideoRefund(const Callback<>& succeededAction,
                                            const Callback<>& failedAction) {
    ShowRewarded(Units().RewardedRefund, "RefundMatchResult", succeededAction, failedAction);
}

void AdManagerBase::ShowRewardedVideoPlayScratcher(const Callback<>& succeededAction,
                                                   const Callback<>& failedAction) {
    ShowRewarded(Units().RewardedDefault, "ScratcherMatchResult", succeededAction, failedAction);
}

void AdManagerBase::ShowRewarded(const std::string& unit, const std::string& placement,
                                 const Callback<>& succeededAction, const Callback<>& failedAction) {
    // A request made while an ad runs fails at once and leaves the callbacks of the running one
    // untouched.
    if (isAdServiceRunning || !advertising || !advertising->IsLoaded(unit)) {
        Log::Warning("Rewarded video is unavailable");
        if (advertising && !isAdServiceRunning) advertising->Load(Ad::Format::Rewarded, unit); // for the next
        return failedAction();
    }
    succeeded = succeededAction;
    failed = failedAction;
    isRewardAdRewarded = false;
    // Set before Show, because TakeReward and FinishRewarded ignore events as long as this is
    // false.
    isAdServiceRunning = true;
    OnAdServiceStarted->Raise();
    advertising->Show(unit, placement);
}

void AdManagerBase::TakeReward(const Ad& ad) {
    // The exchange lets only the first report of a show through, so a repeated one queues no
    // second reward.
    if (!isAdServiceRunning || std::exchange(isRewardAdRewarded, true)) return;
    rewardConfig->SetAdReward(ad.placement);
    OnGetReward->Raise();
}

void AdManagerBase::FinishRewarded(const Ad& ad) {
    // A close that follows a failed show finds the flag already cleared, so the requester isn't
    // answered twice.
    if (!isAdServiceRunning) return;
    advertising->Load(Ad::Format::Rewarded, ad.unit);
    isAdServiceRunning = false;
    OnAdServiceFinished->Raise();
    // Both callbacks are moved out before one is called, so that it may request another ad at once
    // without the new callbacks being wiped.
    const Callback<> whenSucceeded = std::exchange(succeeded, {});
    const Callback<> whenFailed = std::exchange(failed, {});
    (isRewardAdRewarded ? whenSucceeded : whenFailed)();
}

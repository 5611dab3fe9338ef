/*
 * Runs the common course of an ad, from the request to whatever the caller wants to do next. The
 * longer ShowInterstitial sets the action that follows and then calls the shorter one, directly or
 * after an announcement; AdServiceFinish ends the course and runs the action. The versions here
 * show no ad: an interstitial finishes at once and a rewarded video fails at once, so the caller
 * still goes on.
 */
#include "game/ads/AdManagerBase.h"

#include "engine/scene/EnumNames.h"
#include "game/basics/events/EventListener.h"
#include "game/basics/events/EventWrapper.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1711.h"
#include "game/data/conditions/PW3574.h"
#include "game/data/player/UserData.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

#include <utility>

namespace {

// The first one that a player sees. Who leaves a match is not held up.
bool IsAnnounced(InterstitialSourceType sourceType, IDataService& dataService) {
    const UserData& user = dataService.User();
    // Leaving a match is ruled out first, so neither condition is asked for it.
    return sourceType != InterstitialSourceType::LeaveMatch &&
           PW1711_AbTestCondition(dataService.RemoteConfig(), user).Condition() &&
           PW1711_BeforeFirstInterstitialMessageCondition(user).Condition(
               EnumNames<InterstitialSourceType>::Of(sourceType));
}

}

void AdManagerBase::Fields(FieldList& f) {
    f("OnInterstitialClosed", OnInterstitialClosed);
    f("OnInterstitialClicked", OnInterstitialClicked);
    f("OnInterstitialUnavailable", OnInterstitialUnavailable);
    f("OnGetReward", OnGetReward);
    f("OnRewardedVideoReady", OnRewardedVideoReady);
    f("OnRewardedVideoClosed", OnRewardedVideoClosed);
    f("OnRewardedVideoShowFailed", OnRewardedVideoShowFailed);
    f("OnUpsellClosed", OnUpsellClosed);
    f("OnInterstitialServiceFinished", OnInterstitialServiceFinished);
    f("OnAdServiceStarted", OnAdServiceStarted);
    f("OnAdServiceFinished", OnAdServiceFinished);
}

void AdManagerBase::Created() {
    if (!I) I = this;
}

bool AdManagerBase::isCountGamesEnoughForAds() const {
    // One game is enough: a total of 0 gives false, 1 gives true.
    return Services::Get<IDataService>()->User().gamesAmount.total > 0;
}

void AdManagerBase::Raise(const Ref<EventWrapper>& event) {
    // An event that was not set in the fields is skipped.
    if (event) event->Raise();
}

// --- Between two screens

// Some players have a pause after each, whatever became of it.
void AdManagerBase::ShowInterstitial(InterstitialSourceType sourceType, const Callback<>& afterAction,
                                     const std::string& placeName,
                                     const std::vector<AnalyticParameter>& analyticParameters) {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const PW3574_InterstitialIntervalCondition pause(dataService->RemoteConfig());
    const bool hasPause =
        PW3574_AbTestCondition(dataService->RemoteConfig(), dataService->User()).Condition();
    // No ad is tried if one IsAwaited, or if the player has pauses and the present one is not
    // over. The caller then goes on at once, and the timer is not started again. For players
    // without pauses the interval plays no part.
    if (IsAwaited() || (hasPause && !pause.Condition())) return afterAction();

    interstitialSourceType = sourceType;
    // Copies pause and afterAction, because the ad may end long after this call and its references
    // are gone. The timer starts when the service finishes, so the time spent on the ad does not
    // count towards the pause.
    const Callback<> pauseAndGoOn(this, [=] {
        pause.StartTimer();
        afterAction();
    });
    // Has to be set before either way below, since the shorter ShowInterstitial may finish before
    // it returns, as the one here does.
    SetAdServiceFinishedAction(hasPause ? pauseAndGoOn : afterAction);
    if (!IsAnnounced(sourceType, *dataService))
        return ShowInterstitial(sourceType, placeName, analyticParameters);
    Services::Get<ILoadingCoverService>()->Hide(0);
    // The ad waits for the view's callback, which holds copies of the arguments. The action set
    // above stays in place meanwhile, so an announced ad ends like any other.
    Services::Get<WindowService>()->ShowBeforeFirstInterstitialView(
        {this, [=, this] { ShowInterstitial(sourceType, placeName, analyticParameters); }});
}

void AdManagerBase::ShowInterstitial(InterstitialSourceType, const std::string&,
                                     const std::vector<AnalyticParameter>&) {
    AdServiceFinish();
}

// --- For a reward

void AdManagerBase::ShowRewardedVideo(const std::string&, const Callback<>&, const Callback<>& failedAction,
                                      std::optional<RewardAdSourceType>, const Callback<>&) {
    // Fails before the call returns; the other callbacks are not used.
    failedAction();
}

void AdManagerBase::ShowRewardedVideoRefund(const Callback<>&, const Callback<>& failedAction,
                                            const Callback<>&) {
    failedAction();
}

void AdManagerBase::ShowRewardedVideoPlayScratcher(const Callback<>&, const Callback<>& failedAction,
                                                   const Callback<>&) {
    failedAction();
}

// --- From its beginning to its end

void AdManagerBase::AdServiceStart() {
    isAdServiceRunning = true;
    Raise(OnAdServiceStarted);
}

// What comes after it may be the next one.
void AdManagerBase::AdServiceFinish() {
    // Cleared before the event, so that its listeners already find the service at rest.
    isAdServiceRunning = false;
    Raise(OnAdServiceFinished);
    // Emptied before it is called: the action may ask for the next ad and set a new action, which
    // clearing afterwards would wipe out. It also keeps a second finish from running the same
    // action again.
    const Callback<> goOn = std::exchange(OnAdServiceFinishedAction, {});
    goOn();
}

void AdManagerBase::SetAdServiceFinishedActionForRewardedVideo(const Callback<>& succeededAction,
                                                               const Callback<>& failedAction) {
    // isRewardAdRewarded is read when the service finishes, not now, so a reward that is granted
    // while the video plays still leads to succeededAction.
    SetAdServiceFinishedAction(
        {this, [=, this] { (isRewardAdRewarded ? succeededAction : failedAction)(); }});
}

/*
 * Runs banner, interstitial and rewarded ads through the advertising service. Started subscribes
 * to its events and starts it; from then on the events drive loading, retries and the end of an
 * ad. Closing or failing leads to AdServiceFinish, which lets whoever asked go on, though after an
 * interstitial a notice or an offer may come first. A reward is queued and paid by a callback of
 * its own, apart from the action that follows the closed video. Without the service nothing is
 * loaded, and requests end as unavailable.
 */
#include "game/ads/MediationAdManager.h"

#include "engine/draw/Screen.h"
#include "engine/services/IAdvertising.h"
#include "game/ads/AdConsent.h"
#include "game/ads/ConsentDebugger.h"
#include "game/ads/RewardAdShowController.h"
#include "game/ads/RewardConfig.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/basics/LogProvider.h"
#include "game/data/AdIds.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1711.h"
#include "game/data/goods/Reward.h"
#include "game/net/NetworkService.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/store/offers/OfferManager.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr std::string_view defaultPlacement = "VideoChipsDefault";
constexpr std::string_view bannerPlacement = "Match";

constexpr float secondsUntilStart = 0.1f;
constexpr float loadRetryTimer = 10; // seconds
constexpr int loadInterstitialRetryMaxCount = 3;
constexpr int mostDoublings = 6; // of the wait until the next attempt to load a rewarded one
constexpr int adsCountForUpsell = 3;

// The banner lies in the right upper corner of a tablet. On a phone, which is wider, it begins at this part
// of the width.
constexpr float widestTablet = 1.4f; // widths to a height
constexpr float tabletBannerWidth = 320;
constexpr float phoneBannerStart = 0.6f;

const EngineLog& logger = LogProvider::GetLogger("MediationAdManager");

const AdIds& Units() {
    return Services::Get<IDataService>()->AdIds();
}

BannerPlace PlaceOfBanner() {
    const glm::vec2 size(Screen::Size());
    // A screen of 1024 by 768 has a ratio of 1.33 and gets the fixed width. One of 1920 by 1080
    // has 1.78 and gets a corner instead: with a safe area 2000 wide it lies at 1200.
    if (size.x / size.y <= widestTablet) return {.width = tabletBannerWidth};
    return {.corner = glm::vec2(phoneBannerStart * Screen::SafeArea().size.x, 0)};
}

// Counts those of new players, who are told after the second one how to do without them.
bool CountsAsSecondOfNewPlayer() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    // Players outside the test leave before the increase, so their ads are not counted.
    if (!PW1711_AbTestCondition(dataService->RemoteConfig(), dataService->User()).Condition()) return false;
    const PW1711_AfterSecondInterstitialMessageCondition seenAds;
    // Raised before the question, so that the ad just closed is included. Since each call counts,
    // it belongs once after each closed interstitial.
    seenAds.IncreaseCount();
    return seenAds.Condition();
}

// Maintenance or a restart may have ended the game under the video, and with it all who take what it pays.
void ClaimUntaken(RewardConfig& config, NetworkService& network) {
    // Runs until the queue is empty, so rewards left from earlier are paid along with the newest.
    while (const std::optional<AdRewardItem> earned = config.GetNextReward()) {
        // Named, so that it outlives the walk over its items.
        const Reward reward(*earned);
        for (const RewardItem& item : reward.Items())
            network.WinThingSecretly(item.Amount(), item.Type(), CurrencyFlowPlace::Ad);
    }
}

// At the start of a match they are all one.
std::string StartEventOf(InterstitialSourceType source) {
    const bool isAtStart = source == InterstitialSourceType::MatchPlayerFromMainMenu ||
                           source == InterstitialSourceType::PlayAgain;
    return isAtStart ? "ad_on_start_of_the_match" : AnalyticsManager::GetInterstitialStartEventName(source);
}

}

void MediationAdManager::Fields(FieldList& f) {
    AdManagerBase::Fields(f);
    f("rewardConfig", rewardConfig);
}

void MediationAdManager::Created() {
    AdManagerBase::Created();
    // May be null, which is why Started and the methods for showing check it.
    advertising = Services::Get<IAdvertising>();
}

void MediationAdManager::Started() {
    if (!advertising) return;
    // The listeners come before the start, so that no result of the first loads is missed.
    SubscribeEvents();
    Start(StartAdvertising());
}

void MediationAdManager::SubscribeEvents() {
    advertising->OnLoaded.Add(this, &MediationAdManager::AdLoaded);
    advertising->OnLoadFailed.Add(this, &MediationAdManager::AdLoadFailed);
    advertising->OnShown.Add(this, &MediationAdManager::AdShown);
    advertising->OnShowFailed.Add(this, &MediationAdManager::AdShowFailed);
    advertising->OnClicked.Add(this, &MediationAdManager::AdClicked);
    advertising->OnRewarded.Add(this, &MediationAdManager::RewardedVideoWatched);
    advertising->OnClosed.Add(this, &MediationAdManager::AdClosed);
    advertising->OnPaid.Add(this, &MediationAdManager::AdPaid);
}

Routine MediationAdManager::StartAdvertising() {
    const Ref<ConsentDebugger> consentDebugger = Services::Get<ConsentDebugger>();
    logger.Info("[CMP] starting initialization sequence");
    // Taken before the start, so the log shows the answers as the network found them.
    if (consentDebugger) consentDebugger->DumpNativeConsentState("BeforeSdkInit");
    co_await Seconds(secondsUntilStart);
    // The routine waits here until the network has started. The loads below depend on that, and
    // the region it returns goes into the consent report before the first of them.
    const IAdvertising::Region region = co_await advertising->Start();
    if (consentDebugger) ReportAdConsent(*consentDebugger, region);
    LoadBannerAd();
    LoadInterstitialAd();
    LoadRewardedAd();
}

void MediationAdManager::Destroyed() {
    // hasBanner is set when the banner is placed, so one that never was is not removed.
    if (hasBanner && advertising) advertising->RemoveBanner(Units().BannerDefault);
}

// --- What the network tells

void MediationAdManager::AdLoaded(const Ad& ad) {
    switch (ad.format) {
    // Catches up with calls of ShowBanner and HideBanner made before there was a banner:
    // IsBannerVisible has kept the last wish.
    case Ad::Format::Banner: IsBannerLoaded = true; return advertising->ShowBanner(ad.unit, IsBannerVisible);
    // A retry that is still waiting is no longer needed.
    case Ad::Format::Interstitial: return Stop(interstitialRetry);
    // After this the next failure waits 2 seconds again, not the long time reached before.
    case Ad::Format::Rewarded: retryAttempt = 0; return Raise(OnRewardedVideoReady);
    }
}

void MediationAdManager::AdLoadFailed(const Ad& ad, const AdError& error) {
    if (error.code != AdError::nothingToShow)
        logger.Info("{} cannot be loaded: {} {}", ad.unit, error.code, error.message);
    switch (ad.format) {
    case Ad::Format::Banner:
        // Where there is none, the next match asks again.
        if (error.code != AdError::nothingToShow)
            CallLater(loadRetryTimer, &MediationAdManager::LoadBannerAgain);
        return;
    case Ad::Format::Interstitial: return LoadInterstitialFailed(error);
    case Ad::Format::Rewarded: return RetryLoadRewarded();
    }
}

void MediationAdManager::AdShown(const Ad& ad) {
    if (ad.format == Ad::Format::Interstitial) specialAdsViews.Add(StartEventOf(interstitialSourceType));
    if (ad.format == Ad::Format::Rewarded)
        specialAdsViews.Add(AnalyticsManager::GetRewardAdStartEventName(rewardSourceType));
}

void MediationAdManager::AdShowFailed(const Ad& ad, const AdError& error) {
    const std::string reason = fmt::format("{} cannot be shown: {} {}", ad.unit, error.code, error.message);
    if (ad.format == Ad::Format::Interstitial) {
        ShowInterstitialFailed(reason);
        // Where the network has nothing to show, no retry is planned. The next request for an
        // interstitial asks for one again.
        if (error.code != AdError::nothingToShow) RetryLoadInterstitial();
    } else if (ad.format == Ad::Format::Rewarded) {
        ShowRewardedVideoFailed(reason);
        LoadRewardedAd();
    }
}

void MediationAdManager::AdClicked(const Ad& ad) {
    if (ad.format == Ad::Format::Interstitial) Raise(OnInterstitialClicked);
}

void MediationAdManager::AdClosed(const Ad& ad) {
    if (ad.format == Ad::Format::Interstitial) InterstitialClosed();
    if (ad.format == Ad::Format::Rewarded) RewardedVideoClosed();
}

void MediationAdManager::AdPaid(const Ad& ad) {
    if (!AnalyticsManager::I) return;
    AnalyticsManager::I->SendAdRevenueToAttribution(ad);
    AnalyticsManager::I->SendAdImpressionInfoToProductAnalytics(ad);
}

// --- Between two screens

bool MediationAdManager::IsInterstitialLoaded() const {
    return advertising && advertising->IsLoaded(Units().InterstitialDefault);
}

// Needs the advertising service to exist: IsInterstitialLoaded is false without it as well, and
// the load would then be called on null.
void MediationAdManager::LoadInterstitialAd() {
    if (!IsInterstitialLoaded()) advertising->Load(Ad::Format::Interstitial, Units().InterstitialDefault);
}

// Nobody who still looks at a video, a notice or an offer is led on by it.
void MediationAdManager::LoadInterstitialFailed(const AdError& error) {
    ++loadInterstitialFailedTimes;
    if (error.code != AdError::nothingToShow) return RetryLoadInterstitial();
    // No action is waiting in this case, so what counts here are the events for the scenes.
    if (!IsAwaited()) InterstitialServiceFinish();
}

void MediationAdManager::RetryLoadInterstitial() {
    // One retry at a time. Failures 1 to 3 can plan another attempt, the fourth no longer does.
    if (interstitialRetry || loadInterstitialFailedTimes > loadInterstitialRetryMaxCount) return;
    interstitialRetry = CallLater(loadRetryTimer, &MediationAdManager::LoadInterstitialAd);
}

void MediationAdManager::ShowInterstitial(InterstitialSourceType sourceType, const std::string& placementName,
                                          const std::vector<AnalyticParameter>& analyticParameters) {
    if (!IsInterstitialLoaded()) {
        // Whoever asked goes on now instead of waiting for the load below, which serves a later
        // request.
        ShowInterstitialFailed("Interstitial not loaded yet");
        if (advertising) LoadInterstitialAd();
        return;
    }
    // Marked as running before Show, so that a failure reported at once finds a service to finish.
    AdServiceStart();
    ++adsCount;
    AnalyticsManager::ShowInterstitial(interstitialSourceType);
    AnalyticsManager::SpecificInterstitialAdEvent(sourceType, analyticParameters);
    advertising->Show(Units().InterstitialDefault, placementName);
}

void MediationAdManager::ShowInterstitialFailed(const std::string& error) {
    logger.Info("{}", error);
    Raise(OnInterstitialUnavailable);
    InterstitialServiceFinish();
}

void MediationAdManager::InterstitialClosed() {
    // The next one can load while the notice or the offer is still open.
    LoadInterstitialAd();
    const Callback<> finish(this, &MediationAdManager::InterstitialServiceFinish);
    // This has to be asked on each closed interstitial, because asking also counts. If both are
    // due the notice wins; adsCount stays as it is, so the offer can follow a later ad.
    if (CountsAsSecondOfNewPlayer()) {
        // Hidden before the window opens, or the cover could lie over it.
        Services::Get<ILoadingCoverService>()->Hide(0);
        Services::Get<WindowService>()->ShowAfterSecondInterstitialView(finish);
    } else if (IsUpsellRequired()) {
        Services::Get<ILoadingCoverService>()->Hide(0);
        ShowUpsell();
    } else {
        finish();
    }
}

void MediationAdManager::InterstitialServiceFinish() {
    // The scenes hear of the end before the action of whoever asked runs, since AdServiceFinish
    // comes last.
    Raise(OnInterstitialServiceFinished);
    Raise(OnInterstitialClosed);
    AdServiceFinish();
}

bool MediationAdManager::IsUpsellRequired() const {
    // The count rises with each interstitial started and falls to 0 with the offer. So the third
    // since the last offer makes it due, and it stays due if the notice took its place.
    return adsCount >= adsCountForUpsell;
}

void MediationAdManager::ShowUpsell() {
    // Starts anew even if there turns out to be no offer, so the next attempt is again three ads
    // away.
    adsCount = 0;
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::ThreeAds);
    const Callback<> goOn(this, &MediationAdManager::UpsellClosed);
    // With no offer manager, or none of its offers shown, goOn has to run here. Otherwise whoever
    // asked for the ad would be left waiting.
    if (!OfferManager::I || !OfferManager::I->ShowOfferUpsell(goOn, goOn)) goOn();
}

void MediationAdManager::UpsellClosed() {
    Raise(OnUpsellClosed);
    InterstitialServiceFinish();
}

// --- For a reward

bool MediationAdManager::IsRewardedVideoAvailable() const {
    // Speaks for the default unit alone. The refund video has its own, whose state ShowRewarded
    // checks when it is asked for.
    return advertising && advertising->IsLoaded(Units().RewardedDefault);
}

void MediationAdManager::LoadRewardedAd() {
    // A unit that is still loaded is skipped, so this can follow each closed video or failure and
    // fetches just what is lacking. The advertising service must exist.
    for (const std::string& unit : {Units().RewardedDefault, Units().RewardedRefund}) {
        if (!advertising->IsLoaded(unit)) advertising->Load(Ad::Format::Rewarded, unit);
    }
}

void MediationAdManager::RetryLoadRewarded() {
    // Both units may fail one after the other. One retry serves them together, since
    // LoadRewardedAd goes over both.
    if (rewardedRetry) return;
    // The wait is 2 to the power of the attempt, in seconds: 2, 4, 8 and so on up to 64, where the
    // cap of 6 holds it.
    retryAttempt = std::min(retryAttempt + 1, mostDoublings);
    rewardedRetry =
        CallLater(std::exp2(static_cast<float>(retryAttempt)), &MediationAdManager::LoadRewardedAd);
}

void MediationAdManager::ShowRewardedVideo(const std::string& placeName, const Callback<>& succeededAction,
                                           const Callback<>& failedAction,
                                           std::optional<RewardAdSourceType> newSource,
                                           const Callback<>& earnedAction) {
    const std::string placement = placeName.empty() ? std::string(defaultPlacement) : placeName;
    const RewardAdSourceType source = newSource ? *newSource : RewardAdShowController::GetSourceType();
    ShowRewarded(Units().RewardedDefault, placement, source, succeededAction, failedAction, earnedAction);
}

void MediationAdManager::ShowRewardedVideoRefund(const Callback<>& succeededAction,
                                                 const Callback<>& failedAction,
                                                 const Callback<>& earnedAction) {
    ShowRewarded(Units().RewardedRefund, "RefundMatchResult", RewardAdSourceType::RefundMatchResult,
                 succeededAction, failedAction, earnedAction);
}

void MediationAdManager::ShowRewardedVideoPlayScratcher(const Callback<>& succeededAction,
                                                        const Callback<>& failedAction,
                                                        const Callback<>& earnedAction) {
    ShowRewarded(Units().RewardedDefault, "ScratcherMatchResult", RewardAdSourceType::ScratcherMatchResult,
                 succeededAction, failedAction, earnedAction);
}

void MediationAdManager::ShowRewarded(const std::string& unit, const std::string& placement,
                                      RewardAdSourceType source, const Callback<>& succeededAction,
                                      const Callback<>& failedAction, const Callback<>& earnedAction) {
    // Refused before any field changes, so the request under way keeps its source, its reward flag
    // and its actions.
    if (IsAwaited()) return failedAction();
    rewardSourceType = source;
    // Cleared for each new request, or the reward of the previous video would make this one end as
    // a success.
    isRewardAdRewarded = false;
    // Set before the check below, because ShowRewardedVideoFailed reaches failedAction through
    // AdServiceFinish.
    SetAdServiceFinishedActionForRewardedVideo(succeededAction, failedAction);
    if (!advertising || !advertising->IsLoaded(unit)) {
        if (advertising) LoadRewardedAd(); // for the next time
        return ShowRewardedVideoFailed("Rewarded video is unavailable");
    }
    AdServiceStart();
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    // Holds copies of what it needs and not the manager: config and event are copied from the
    // members, and Raise is static. Using a member directly would capture this. The callback is
    // bound to the network service, so it does not hang on this component, which may go while the
    // video runs.
    const auto give = [=, config = rewardConfig, event = OnGetReward] {
        // The order matters: the reward is queued, then the listeners of the event may take it,
        // then whatever they left is paid out, and last the place claims what it pays beyond that.
        config->SetAdReward(placement);
        Raise(event);
        ClaimUntaken(*config, *network);
        earnedAction();
    };
    advertising->Show(unit, placement, {network.Get(), give});
}

void MediationAdManager::ShowRewardedVideoFailed(const std::string& error) {
    logger.Warn("{}", error);
    Raise(OnRewardedVideoShowFailed);
    // Needed also when the video was unavailable and AdServiceStart has not run, since this is
    // what leads the asker on.
    AdServiceFinish();
}

// Once, however often the network tells of it.
void MediationAdManager::RewardedVideoWatched(const Ad&) {
    // std::exchange sets the flag and returns its old value: the first call gets false and
    // reports, a second gets true and does not. The same flag decides which action follows the
    // closing.
    if (!std::exchange(isRewardAdRewarded, true)) AnalyticsManager::RewardAdRewarded(rewardSourceType);
}

void MediationAdManager::RewardedVideoClosed() {
    Raise(OnRewardedVideoClosed);
    AdServiceFinish();
    LoadRewardedAd();
}

// --- Banner

void MediationAdManager::LoadBannerAd() {
    hasBanner = true;
    // Runs again after each return to the game, so the same unit may be placed repeatedly, each
    // time for the screen as it is then.
    advertising->PlaceBanner(Units().BannerDefault, std::string(bannerPlacement), PlaceOfBanner());
}

void MediationAdManager::LoadBannerAgain() {
    advertising->Load(Ad::Format::Banner, Units().BannerDefault);
}

void MediationAdManager::ShowBanner() {
    IsBannerVisible = true;
    // A loaded banner is shown at once. One that was placed but has not loaded is asked for again,
    // and AdLoaded then shows it. Before the first placing, the flag above is all that is kept.
    if (IsBannerLoaded)
        advertising->ShowBanner(Units().BannerDefault, true);
    else if (hasBanner)
        LoadBannerAgain();
}

void MediationAdManager::HideBanner() {
    IsBannerVisible = false;
    // One that has not loaded needs no call, as AdLoaded will pass on the false.
    if (IsBannerLoaded) advertising->ShowBanner(Units().BannerDefault, false);
}

// The phone may have been turned.
void MediationAdManager::Paused(bool isPaused) {
    // Before the first placing there is nothing to move, and StartAdvertising will measure the
    // screen itself.
    if (!isPaused && hasBanner) LoadBannerAd();
}

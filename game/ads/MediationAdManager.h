#pragma once
#include "game/ads/AdManagerBase.h"
#include "game/analytics/SpecialAdsViews.h"

class IAdvertising;
class RewardConfig;
struct Ad;
struct AdError;

// Shows the ads of the advertising network. Each is loaded ahead, so that it begins at once. What a rewarded
// one gives is queued in the table of rewards; after each third one between two screens comes an offer.
class MediationAdManager : public AdManagerBase {
public:
    bool IsInterstitialLoaded() const override;
    bool IsRewardedVideoAvailable() const override;
    void ShowRewardedVideo(const std::string& placeName, const Callback<>& succeededAction,
                           const Callback<>& failedAction,
                           std::optional<RewardAdSourceType> rewardSourceType = {},
                           const Callback<>& earnedAction = {}) override;
    void ShowRewardedVideoRefund(const Callback<>& succeededAction, const Callback<>& failedAction,
                                 const Callback<>& earnedAction) override;
    void ShowRewardedVideoPlayScratcher(const Callback<>& succeededAction, const Callback<>& failedAction,
                                        const Callback<>& earnedAction) override;
    void ShowBanner() override;
    void HideBanner() override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;
    void Paused(bool isPaused) override;
    void Destroyed() override;

    void ShowInterstitial(InterstitialSourceType sourceType, const std::string& placementName,
                          const std::vector<AnalyticParameter>& analyticParameters) override;

private:
    void SubscribeEvents();
    Routine StartAdvertising();

    // --- What the network tells

    void AdLoaded(const Ad& ad);
    void AdLoadFailed(const Ad& ad, const AdError& error);
    void AdShown(const Ad& ad);
    void AdShowFailed(const Ad& ad, const AdError& error);
    void AdClicked(const Ad& ad);
    void AdClosed(const Ad& ad);
    void AdPaid(const Ad& ad);

    // --- Between two screens

    void LoadInterstitialAd();
    void LoadInterstitialFailed(const AdError& error);
    void RetryLoadInterstitial();
    void ShowInterstitialFailed(const std::string& error);
    void InterstitialClosed();
    void InterstitialServiceFinish();
    bool IsUpsellRequired() const;
    void ShowUpsell();
    void UpsellClosed();

    // --- For a reward

    void LoadRewardedAd();
    void RetryLoadRewarded();
    void ShowRewarded(const std::string& unit, const std::string& placement, RewardAdSourceType source,
                      const Callback<>& succeededAction, const Callback<>& failedAction,
                      const Callback<>& earnedAction);
    void ShowRewardedVideoFailed(const std::string& error);
    void RewardedVideoWatched(const Ad& ad);
    void RewardedVideoClosed();

    // --- Banner

    void LoadBannerAd();
    void LoadBannerAgain();

    Ref<RewardConfig> rewardConfig;
    Ref<IAdvertising> advertising;

    int adsCount = 0; // shown between two screens since the last offer
    static inline int loadInterstitialFailedTimes = 0;
    Handle interstitialRetry;

    RewardAdSourceType rewardSourceType{}; // of the last one
    int retryAttempt = 0;                  // to load a rewarded one, since the last that could be loaded
    Handle rewardedRetry;

    bool hasBanner = false; // the network knows where it lies

    SpecialAdsViews specialAdsViews;
};

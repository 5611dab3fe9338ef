#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/ads_analytics/AnalyticsTypes.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class EventWrapper;
class IAdvertising;
class RewardConfig;
struct Ad;
struct AdError;

// Where an ad between two screens was asked for.
enum class InterstitialSourceType : std::uint8_t {
    MatchPlayerFromMainMenu,
    MatchRobot,
    LeaveMatch,
    PlayAgain,
    MiniGames,
    PlayAgainRobot,
    BetweenRounds,
    MiniGamesDeclinedWatchAd
};

// Where a player was offered a reward for watching one.
enum class RewardAdSourceType : std::uint8_t {
    Spinwheel,
    FreeChips,
    AfterMatch,
    LeaverMatchLow,
    LeaverMatchHigh,
    OnlineMatchStart,
    RobotMatchStart,
    OnlineNextMatch,
    RobotNextMatch,
    PremiumSpinWheel,
    FreeChipsNewWindow,
    RoundSummary,
    BeforeMatchmakingSpinwheel,
    FreeChipsRouletteView,
    RefundMatchResult,
    ScratcherMatchResult
};

// Shows ads. A rewarded one is loaded ahead, so that it begins at once; what it gives is queued in the table
// of rewards. Whoever has asked for one hears once how it ended: with a reward, or without.
class AdManagerBase : public Component {
public:
    static inline Ref<AdManagerBase> I;

    bool isAdServiceRunning = false; // one covers the screen
    bool IsUpsellShowing = false;

    bool isCountGamesEnoughForAds() const;

    // There is none to show between two screens yet: it goes on at once.
    void ShowInterstitial(InterstitialSourceType sourceType, const Callback<>& afterAction,
                          const std::string& placeName = {},
                          const std::vector<AnalyticParameter>& analyticParameters = {});

    void ShowRewardedVideo(const std::string& placeName, const Callback<>& succeededAction,
                           const Callback<>& failedAction,
                           std::optional<RewardAdSourceType> rewardSourceType = {});
    // After a match: for a part of the lost wager, and for a scratch card.
    void ShowRewardedVideoRefund(const Callback<>& succeededAction, const Callback<>& failedAction);
    void ShowRewardedVideoPlayScratcher(const Callback<>& succeededAction, const Callback<>& failedAction);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;

private:
    Routine StartAdvertising();
    void LoadRewardedAds();
    void ForgetFailures(const Ad&) { retryAttempt = 0; }
    void TryAgainLater(const Ad&, const AdError&);
    void ShowRewarded(const std::string& unit, const std::string& placement,
                      const Callback<>& succeededAction, const Callback<>& failedAction);
    void TakeReward(const Ad& ad);
    void FinishRewarded(const Ad& ad);
    void FailRewarded(const Ad& ad, const AdError&) { FinishRewarded(ad); }

    Ref<EventWrapper> OnGetReward; // one has been queued
    Ref<EventWrapper> OnAdServiceStarted;
    Ref<EventWrapper> OnAdServiceFinished;
    Ref<RewardConfig> rewardConfig;

    Ref<IAdvertising> advertising;
    Handle retry;         // to load one
    int retryAttempt = 0; // since the last that could be loaded
    bool isRewardAdRewarded = false;
    Callback<> succeeded; // of the one that shows
    Callback<> failed;
};

#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/ads_analytics/AnalyticsTypes.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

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

// Shows ads. One that has none to show goes on at once.
class AdManagerBase : public Component {
public:
    static inline Ref<AdManagerBase> I;

    bool isAdServiceRunning = false;
    bool IsUpsellShowing = false;

    bool isCountGamesEnoughForAds() const;

    virtual void ShowInterstitial(InterstitialSourceType sourceType, const Callback<>& afterAction,
                                  const std::string& placeName = {},
                                  const std::vector<AnalyticParameter>& analyticParameters = {});
    virtual void ShowRewardedVideo(const std::string& placeName, const Callback<>& succeededAction,
                                   const Callback<>& failedAction,
                                   std::optional<RewardAdSourceType> rewardSourceType = {});

protected:
    void Created() override;
};

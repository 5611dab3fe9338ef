#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/analytics/AnalyticsTypes.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

class EventWrapper;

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

// Whoever wants an ad asks here, and says what comes after it. He hears once how it ended, however that was;
// one at a time covers the screen, and who asks meanwhile goes on without. By itself it has none to show.
class AdManagerBase : public Component {
public:
    static inline Ref<AdManagerBase> I;

    bool isAdServiceRunning = false; // one covers the screen, or what follows it
    bool IsUpsellShowing = false;
    bool IsBannerLoaded = false;
    bool IsBannerVisible = false; // it is seen as soon as it has loaded

    bool isCountGamesEnoughForAds() const;
    bool IsRewardAdRewarded() const { return isRewardAdRewarded; } // the last one

    // Between two screens. IInterstitialService knows whether there may be one.
    void ShowInterstitial(InterstitialSourceType sourceType, const Callback<>& afterAction,
                          const std::string& placeName = {},
                          const std::vector<AnalyticParameter>& analyticParameters = {});
    virtual bool IsInterstitialLoaded() const { return false; }

    // For a reward, which depends on the place. Without a source the menu's present screen is it.
    //
    // What a place pays beyond that is claimed by the last action. It runs as soon as the player has earned
    // it, with the video still on the screen: who kills the game then has it all the same. Its owner has to
    // outlive the window that offered the video.
    virtual void ShowRewardedVideo(const std::string& placeName, const Callback<>& succeededAction,
                                   const Callback<>& failedAction,
                                   std::optional<RewardAdSourceType> rewardSourceType = {},
                                   const Callback<>& earnedAction = {});
    // After a match: for a part of the lost wager, and for a scratch card.
    virtual void ShowRewardedVideoRefund(const Callback<>& succeededAction, const Callback<>& failedAction,
                                         const Callback<>& earnedAction);
    virtual void ShowRewardedVideoPlayScratcher(const Callback<>& succeededAction,
                                                const Callback<>& failedAction,
                                                const Callback<>& earnedAction);
    virtual bool IsRewardedVideoAvailable() const { return false; }

    // At the edge of the table.
    virtual void ShowBanner() { IsBannerVisible = true; }
    virtual void HideBanner() { IsBannerVisible = false; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;

    virtual void ShowInterstitial(InterstitialSourceType sourceType, const std::string& placementName,
                                  const std::vector<AnalyticParameter>& analyticParameters);

    // One covers the screen from now on.
    void AdServiceStart();
    // Whoever has asked for it goes on.
    void AdServiceFinish();
    bool IsAwaited() const { return isAdServiceRunning || OnAdServiceFinishedAction; }
    void SetAdServiceFinishedAction(const Callback<>& action) { OnAdServiceFinishedAction = action; }
    // The first one if there was a reward until then.
    void SetAdServiceFinishedActionForRewardedVideo(const Callback<>& succeededAction,
                                                    const Callback<>& failedAction);
    static void Raise(const Ref<EventWrapper>& event);

    // For the scenes.
    Ref<EventWrapper> OnInterstitialClosed; // also if there was none after all
    Ref<EventWrapper> OnInterstitialClicked;
    Ref<EventWrapper> OnInterstitialUnavailable;
    Ref<EventWrapper> OnGetReward; // one has been queued
    Ref<EventWrapper> OnRewardedVideoReady;
    Ref<EventWrapper> OnRewardedVideoClosed;
    Ref<EventWrapper> OnRewardedVideoShowFailed;
    Ref<EventWrapper> OnUpsellClosed; // the offer that comes after some of them
    Ref<EventWrapper> OnInterstitialServiceFinished;
    Ref<EventWrapper> OnAdServiceStarted;
    Ref<EventWrapper> OnAdServiceFinished;

    InterstitialSourceType interstitialSourceType{}; // of the last one
    bool isRewardAdRewarded = false;

private:
    Callback<> OnAdServiceFinishedAction;
};

#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Clock.h"
#include "engine/ui/WindowContainer.h"
#include "game/data/LiveOpsData.h"
#include "game/data/config/ViewConfigs.h"

#include <string>
#include <string_view>
#include <vector>

class ForceUpdateView;
class IAssetProvider;
class ILogsHandler;
class Window;
class WindowService;
struct DominoChipsCurrency;
struct RoundSummaryViewConfig;

// Builds the windows that WindowService opens. None is shown yet, and it is empty if the game lacks its view,
// as it does for all that have a body here.
class IUIFactory {
public:
    virtual ~IUIFactory() = default;

    // Once, before anything is put there.
    virtual void CreateRoot() = 0;
    virtual Ref<ForceUpdateView> CreateForceUpdateView() = 0;

    // --- To read

    virtual Ref<Window> CreatePrivacyPolicy() = 0;
    virtual Ref<Window> CreateSubscriptionTerms() = 0;
    virtual Ref<Window> CreateTermsOfServices() = 0;
    virtual Ref<Window> CreateAllFiveTutorialMenuView() { return {}; }
    virtual Ref<Window> CreateDrawTutorialMenuView() { return {}; }
    virtual Ref<Window> CreateBlockTutorialMenuView() { return {}; }

    // --- Offers

    virtual Ref<Window> CreateUpsell(std::string_view name, Ref<WindowContainer> container,
                                     const Callback<>& onPurchased) = 0;
    virtual Ref<Window> CreateBanner() = 0; // it leads to them, and stays from scene to scene
    virtual Ref<Window> CreateVipStatusUpsell(Ref<WindowContainer> container,
                                              const Callback<>& onPurchased) = 0;
    virtual Ref<Window> CreateNeedChipsUpsell(Ref<WindowContainer> /*container*/,
                                              const std::vector<DominoChipsCurrency>& /*packs*/) {
        return {};
    }

    // --- Before and after adverts

    virtual Ref<Window> CreateBeforeFirstInterstitialView(const Callback<>& /*onPress*/) { return {}; }
    virtual Ref<Window> CreateAfterSecondInterstitialView(const Callback<>& /*onPress*/,
                                                          WindowService& /*windowService*/,
                                                          Ref<WindowContainer> /*container*/) {
        return {};
    }

    // --- What was won, and what can be

    virtual Ref<Window> CreateEarnedXpView(const std::string& message, Ref<WindowContainer> container) = 0;
    virtual Ref<Window> CreateDailyMissionsView() = 0;
    virtual Ref<Window> CreateTodayLiveOpsView(LiveOpsData::Type type, Clock::Ticks time) = 0;
    virtual Ref<Window> CreateEarnedLiveOpsView(LiveOpsData::Type type, int value, int additionalValue) = 0;
    virtual Ref<Window> CreateFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config) = 0;

    // --- Between two rounds: one of the eight summaries. The reward tells whether a bonus was won there.

    using Reward = const AsyncResult<bool>&;
    virtual Ref<Window> CreateRoundSummary(std::string_view /*view*/,
                                           const RoundSummaryViewConfig& /*config*/, Reward) {
        return {};
    }

    // --- Small games. They complete the reward.

    virtual Ref<Window>
    CreateBeforeMatchmakingSpinwheelView(Reward, const BeforeMatchmakingSpinwheelViewConfig& /*config*/) {
        return {};
    }
    virtual Ref<Window> CreateFreeChipsRouletteView(Reward, const RouletteFreeChipsConfig& /*config*/,
                                                    WindowService& /*windowService*/) {
        return {};
    }
    virtual Ref<Window> CreateScratcherMinigameView(Reward, WindowService& /*windowService*/) { return {}; }
    virtual Ref<Window> CreateScratcherMatchResultView(const AsyncResult<>& /*rewardResult*/,
                                                       WindowService& /*windowService*/) {
        return {};
    }

    // --- What the team wants to know

    virtual Ref<Window> CreateRateUsView(const Callback<>& /*success*/, const Callback<>& /*failure*/) {
        return {};
    }
    virtual Ref<Window> CreateSendToChatWebhookView(Ref<ILogsHandler> /*logsHandler*/) { return {}; }
};

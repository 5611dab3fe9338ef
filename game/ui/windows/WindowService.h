#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Clock.h"
#include "engine/ui/WindowContainer.h"
#include "game/data/DominoMatchType.h"
#include "game/data/LiveOpsData.h"
#include "game/data/MainMenuBlockType.h"
#include "game/data/config/ViewConfigs.h"

#include <string>
#include <string_view>
#include <vector>

class IDataService;
class ILogsHandler;
class IUIFactory;
class NetworkService;
class Window;
struct DominoChipsCurrency;
struct RoundSummaryViewConfig;

// Opens the windows that lie over whatever scene there is. Whoever waits for one goes on in any case: when
// the player has answered or closed it, when it goes with its scene, and at once if it cannot be shown. A
// result then reads as false.
class WindowService : public Host {
public:
    WindowService(Ref<IUIFactory> uiFactory, Ref<NetworkService> networkService,
                  Ref<IDataService> dataService);

    // --- Offers, and the banner that leads to them. The last callback always comes, also after a purchase.

    void ShowNoAdsUpsell(const Callback<>& OnPurchased = {}, const Callback<>& OnClose = {});
    void HideNoAdsUpsell(); // the one that was opened last
    void ShowVipStatusUpsell(const Callback<>& onPurchased = {}, const Callback<>& onClose = {});
    void ShowNeedChipsUpsell(const std::vector<DominoChipsCurrency>& packs);

    void ShowNoAdsBanner(); // not to VIPs
    void HideNoAdsBanner(bool useAnimation = false);
    void DisableSubscriptionWindows(bool useAnimation);

    // --- To read

    void ShowPrivacyPolicy();
    void ShowSubscriptionTerms();
    void ShowTermsOfServices();
    // How a game is played. The menu then offers that game first.
    void ShowAllFiveTutorialMenuView();
    void ShowDrawTutorialMenuView();
    void ShowBlockTutorialMenuView();

    // --- Before and after adverts. The game goes on with the callback.

    void ShowBeforeFirstInterstitialView(const Callback<>& onPress);
    void ShowAfterSecondInterstitialView(const Callback<>& onPress);

    // --- What was won, and what can be. The result is done when the window has gone.

    void ShowEarnedXpView(const std::string& message);
    void ShowDailyMissionsView(const AsyncResult<>& result = {});
    void ShowTodayLiveOpsView(LiveOpsData::Type type, Clock::Ticks time, const AsyncResult<>& result = {});
    void ShowEarnedLiveOpsView(LiveOpsData::Type type, int value, int additionalValue,
                               const AsyncResult<>& result = {});
    void ShowFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config,
                                const AsyncResult<>& result = {});

    // --- Small games. The result tells whether something was won.

    void ShowRoundResultView(const RoundSummaryViewConfig& config, const AsyncResult<bool>& result = {});
    void ShowBeforeMatchmakingSpinwheelView(const AsyncResult<bool>& result = {});
    // These also end with their result, and with the connection.
    void ShowFreeChipsRouletteView(const AsyncResult<bool>& result = {});
    void ShowScratcherMinigameView(const AsyncResult<bool>& result = {});
    void ShowScratcherMatchResultView(const AsyncResult<>& result = {});

    // --- What the team wants to know

    void ShowRateUsView(const Callback<>& success = {}, const Callback<>& failure = {});
    void ShowSendToChatWebhookView(Ref<ILogsHandler> logsHandler);

private:
    Routine FollowUpsell(Ref<Window> upsell, Callback<> onClose);
    void CountUpsells(int more);
    Routine FollowNotice(Ref<Window> notice, AsyncResult<> answer, Callback<> next);
    Routine ForgetEarnedXp(Ref<Window> told);
    void ShowTutorialMenu(Ref<Window> window, std::string_view view, DominoMatchType game,
                          MainMenuBlockType block, bool isKnown);

    Ref<IUIFactory> uiFactory;
    Ref<NetworkService> networkService;
    Ref<IDataService> dataService;
    std::vector<Ref<Window>> noAdsUpsells; // the last one is in front
    int openUpsells = 0;                   // of all kinds
    Ref<Window> noAdsBanner;
    Ref<WindowContainer> upsellsContainer = WindowContainer::Named("Upsells");
};

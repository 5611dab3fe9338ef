/*
 * Makes the game's windows behind the IUIFactory interface, so a caller such as WindowService
 * knows neither the concrete view classes nor where they come from. What a window depends on, such
 * as a reward, a config, a callback or a container, is handed in with the call that creates it.
 * What the calls have in common is kept in the factory: the asset provider, the locator, the text
 * and data services and two conditions built on the data service. The private template takes a
 * path, a bundle of arguments and a container, and returns the view under the type asked for.
 */
#pragma once
#include "engine/ui/ViewLocator.h"
#include "game/data/conditions/PW6656.h"
#include "game/data/goods/StoreBuyableItem.h"
#include "game/ui/windows/IUIFactory.h"

/* A declaration is enough here: the header holds these types through Ref, and passes on no more
   than a reference to the data service. */
class IDataService;
class LocalizationService;
class UIRoot;

class UIFactory : public Host, public IUIFactory {
public:
    explicit UIFactory(Ref<IAssetProvider> assets);

    void CreateRoot() override;
    /* Returned under its own type, so the caller reaches what ForceUpdateView adds without a cast. */
    Ref<ForceUpdateView> CreateForceUpdateView() override;

    Ref<Window> CreatePrivacyPolicy() override;
    Ref<Window> CreateSubscriptionTerms() override;
    Ref<Window> CreateTermsOfServices() override;

    Ref<Window> CreateAllFiveTutorialMenuView() override;
    Ref<Window> CreateDrawTutorialMenuView() override;
    Ref<Window> CreateBlockTutorialMenuView() override;

    Ref<Window> CreateUpsell(std::string_view name, Ref<WindowContainer> container,
                             const Callback<>& onPurchased) override;
    Ref<Window> CreateBanner() override;
    Ref<Window> CreateVipStatusUpsell(Ref<WindowContainer> container, const Callback<>& onPurchased) override;
    Ref<Window> CreateNeedChipsUpsell(Ref<WindowContainer> container,
                                      const std::vector<DominoChipsCurrency>& packs) override;

    Ref<Window> CreateBeforeFirstInterstitialView(const Callback<>& onPress) override;
    /* The WindowService comes with the call because it can't come with the constructor:
       AddWindowServices makes the factory first and then builds the WindowService from it. */
    Ref<Window> CreateAfterSecondInterstitialView(const Callback<>& onPress, WindowService& windowService,
                                                  Ref<WindowContainer> container) override;

    Ref<Window> CreateEarnedXpView(const std::string& message, Ref<WindowContainer> container) override;
    Ref<Window> CreateDailyMissionsView() override;
    Ref<Window> CreateTodayLiveOpsView(LiveOpsData::Type type, Clock::Ticks time) override;
    Ref<Window> CreateEarnedLiveOpsView(LiveOpsData::Type type, int value, int additionalValue) override;
    Ref<Window> CreateFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config) override;
    Ref<Window> CreateRoundSummary(std::string_view view, const RoundSummaryViewConfig& config,
                                   Reward reward) override;
    Ref<Window>
    CreateBeforeMatchmakingSpinwheelView(Reward reward,
                                         const BeforeMatchmakingSpinwheelViewConfig& config) override;
    Ref<Window> CreateFreeChipsRouletteView(Reward reward, const RouletteFreeChipsConfig& config,
                                            WindowService& windowService) override;
    Ref<Window> CreateScratcherMinigameView(Reward reward, WindowService& windowService) override;
    /* Gets no Reward, unlike the two methods above. An AsyncResult without a value type tells only
       how an operation ends, so the window can be made while that is still open. */
    Ref<Window> CreateScratcherMatchResultView(const AsyncResult<>& rewardResult,
                                               WindowService& windowService) override;
    Ref<Window> CreateRateUsView(const Callback<>& success, const Callback<>& failure) override;
    Ref<Window> CreateSendToChatWebhookView(Ref<ILogsHandler> logsHandler) override;

private:
    Ref<Window> CreateText(const std::string& text);
    template<class View = Window>
    Ref<View> CreateWindow(std::string_view path, const Bundle& bundle,
                           Ref<WindowContainer> container = WindowContainer::Default());

    Ref<IAssetProvider> assets;
    Ref<UIRoot> uiRoot;
    Ref<ViewLocator> viewLocator;
    Ref<LocalizationService> localizationService;
    /* Has to stay above the two conditions. Members are initialised in the order of their
       declaration, and the initialisers below dereference this one, so it must already be set by
       then; assigning it in the constructor's body would be too late. */
    Ref<IDataService> dataService;
    PW6656_NewNoAdsUpsellFlowCondition newNoAdsFlow{*dataService};
    PW6656_NewUserCondition newUser{*dataService};
};

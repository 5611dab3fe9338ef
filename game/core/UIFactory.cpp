#include "game/core/UIFactory.h"

#include "engine/scene/Scenes.h"
#include "game/ads/AfterSecondInterstitialView.h"
#include "game/ads/BeforeFirstInterstitialView.h"
#include "game/core/states/ForceUpdateView.h"
#include "game/core/states/ForceUpdateViewModel.h"
#include "game/daily/DailyMissionsViewModel.h"
#include "game/daily/EarnedLiveOpsViewModel.h"
#include "game/daily/TodayLiveOpsViewModel.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/MissionsData.h"
#include "game/diagnostics/logs/SendToChatWebhookView.h"
#include "game/minigames/cards/ScratcherCards.h"
#include "game/minigames/cards/ScratcherMatchResultView.h"
#include "game/minigames/cards/ScratcherMinigameView.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/minigames/side/FreeChipsRouletteView.h"
#include "game/minigames/side/FreeChipsRouletteViewModel.h"
#include "game/net/NetworkService.h"
#include "game/results/EarnedXpView.h"
#include "game/results/opinion/RateUsView.h"
#include "game/rewards/FlyingCurrencyView.h"
#include "game/services/Constants.h"
#include "game/services/IAssetProvider.h"
#include "game/services/Services.h"
#include "game/store/offers/NoAdsBannerView.h"
#include "game/store/upsells/NeedChipsUpsellView.h"
#include "game/store/upsells/NoAdsUpsellView.h"
#include "game/store/upsells/VipStatusUpsellView.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"
#include "game/ui/windows/SimpleTextView.h"
#include "game/ui/windows/UIRoot.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>
#include <array>

namespace {

using ResourcesUi = Constants::ResourcesUi;

// A way in which playing without ads is offered.
struct NoAdsUpsell {
    std::string_view name;
    std::string_view view;
    UpsellConfig config;
};
constexpr std::string_view forNewUsers = "new";
constexpr std::string_view forOthers = "lifetime";

const NoAdsUpsell* FindNoAdsUpsell(std::string_view name) {
    // The buttons are defined ahead of the table because its entries copy them. All of it is built
    // at the first call and kept until the program ends.
    static const UpsellButtonConfig small{"pw_no_ads_bundle_new_4.99", {"no_disruptive_ads"}};
    static const UpsellButtonConfig large{"pw_no_ads_bundle_new_9.99", {"no_disruptive_ads"}};
    static const UpsellButtonConfig quarter{"com.velmora.pipwright.iap.23", {"recurring_every_3_month"}};
    static const UpsellButtonConfig month{"com.velmora.pipwright.iap.25", {"recurring_every_month"}};
    static const UpsellButtonConfig year{"com.velmora.pipwright.iap.24", {"recurring_every_12_month"}};
    static const UpsellButtonConfig freeWeek{
        "com.velmora.pipwright.iap.22",
        {"first_7_days_free_annotation", "then_recurring_every_month", "cancel_anytime_text"}};
    // The order of the buttons in an entry is the order in which the view model gets them, so it
    // has to suit the view named beside them.
    static const std::array upsells = {
        NoAdsUpsell{forNewUsers,
                    ResourcesUi::NoAdsUpsellTwoLifetime,
                    {{"special_offer_50_discount_24_hours_title", "no_disruptive_ads_plus_chip_bonus",
                      "best_offer", "policy_and_terms", "this_offer_doesnot_include"},
                     {small, large}}},
        NoAdsUpsell{forOthers,
                    ResourcesUi::NoAdsUpsellLifetime,
                    {{"special_offer_50_discount_24_hours_title", "no_disruptive_ads_plus_chip_bonus",
                      "policy_and_terms", "this_offer_doesnot_include"},
                     {large}}},
        NoAdsUpsell{
            "NoAdsMainMenuTrial", ResourcesUi::NoAdsUpsellTrialAndroid, {{}, {quarter, freeWeek, year}}},
        NoAdsUpsell{
            "NoAdsMainMenu", ResourcesUi::NoAdsUpsellAndroid, {{"cancel_anytime"}, {quarter, month, year}}},
    };
    const auto found = std::ranges::find(upsells, name, &NoAdsUpsell::name);
    // Points into the static table, so the result stays valid after the return and must not be
    // deleted. The name has to match exactly, and null stands for an unknown one.
    return found == upsells.end() ? nullptr : &*found;
}

}

// These services are fetched once, so they have to be registered before the factory is made. The
// network service is fetched only by the methods that need it.
UIFactory::UIFactory(Ref<IAssetProvider> assets)
    : assets(assets),
      viewLocator(Services::Get<ViewLocator>()),
      localizationService(Services::Get<LocalizationService>()),
      dataService(Services::Get<IDataService>()) {}

template<class View>
Ref<View> UIFactory::CreateWindow(std::string_view path, const Bundle& bundle,
                                  Ref<WindowContainer> container) {
    // Asked before anything is loaded into the container, so a refused window leaves nothing
    // behind.
    if (Template::Load(path)->IsStandIn()) return nullptr;
    const Ref<View> view = viewLocator->LoadWindow<View>(path, container);
    // The view gets its data only here, after loading; until then it has no view model.
    if (view) view->Create(bundle);
    return view;
}

void UIFactory::CreateRoot() {
    uiRoot = assets->Create<UIRoot>("Prefab/UI/Root");
    // Without this the root would go with the first change of scene, and with it whatever was
    // created beneath it.
    Scenes::KeepAcrossLoads(uiRoot->Object());
}

Ref<ForceUpdateView> UIFactory::CreateForceUpdateView() {
    // The model takes over the opener and the finished texts, so a change of language does not
    // reach a window that is already open.
    ForceUpdateModel model(std::make_unique<UrlOpener>(), dataService->Settings().Urls,
                           localizationService->GetString("menu_dialog_version_update_header"),
                           localizationService->GetString("menu_dialog_version_update_message"),
                           localizationService->GetString("menu_action_version_update_button"));
    Bundle bundle;
    bundle.Put("viewModel", Make<ForceUpdateViewModel>(std::move(model)));
    return CreateWindow<ForceUpdateView>(ResourcesUi::ForceUpdate, bundle);
}

// --- To read

Ref<Window> UIFactory::CreatePrivacyPolicy() {
    // Read from the remote configuration at each call, so a newly fetched text shows the next time
    // the window is opened. The two below do the same.
    return CreateText(dataService->RemoteConfig().DocPrivacyPolicy);
}
Ref<Window> UIFactory::CreateSubscriptionTerms() {
    return CreateText(dataService->RemoteConfig().DocSubscriptionTerms);
}
Ref<Window> UIFactory::CreateTermsOfServices() {
    return CreateText(dataService->RemoteConfig().DocTermsOfService);
}

Ref<Window> UIFactory::CreateAllFiveTutorialMenuView() {
    // Needs no data, so the bundle is empty. The same goes for the other two rule windows, which
    // differ only in their path.
    return CreateWindow(ResourcesUi::AllFiveTutorialMenuView, {});
}
Ref<Window> UIFactory::CreateDrawTutorialMenuView() {
    return CreateWindow(ResourcesUi::DrawTutorialMenuView, {});
}
Ref<Window> UIFactory::CreateBlockTutorialMenuView() {
    return CreateWindow(ResourcesUi::BlockTutorialMenuView, {});
}

// One view serves the three documents; they differ in nothing but the text that the model carries.
Ref<Window> UIFactory::CreateText(const std::string& text) {
    Bundle bundle;
    bundle.Put("viewModel", Make<SimpleTextViewModel>(SimpleTextModel{text}));
    return CreateWindow(ResourcesUi::PolicyTermsServicesSimpleTextView, bundle);
}

// --- Offers

Ref<Window> UIFactory::CreateUpsell(std::string_view name, Ref<WindowContainer> container,
                                    const Callback<>& /*onPurchased*/) {
    // While the new flow applies, the caller's name is replaced. Asked for NoAdsMainMenu, a new
    // user then gets the entry "new" with two buttons and anyone else gets "lifetime" with one.
    // Without the flow the name stands, and NoAdsMainMenu brings its own three buttons.
    if (newNoAdsFlow.Condition()) name = newUser.Condition() ? forNewUsers : forOthers;
    const NoAdsUpsell* upsell = FindNoAdsUpsell(name);
    // A name that the table lacks opens no window.
    if (!upsell) return nullptr;
    Bundle bundle;
    bundle.Put("viewModel",
               Make<NoAdsUpsellViewModel>(NoAdsUpsellModel(upsell->config, *localizationService)));
    return CreateWindow(upsell->view, bundle, container);
}

Ref<Window> UIFactory::CreateBanner() {
    const std::string_view path =
        newNoAdsFlow.Condition() ? ResourcesUi::NoAdsBanner : ResourcesUi::SubscribeBanner;
    // The banner does not go through CreateWindow, so the same check has to be made here.
    if (Template::Load(path)->IsStandIn()) return nullptr;
    Bundle bundle;
    bundle.Put("viewModel", Make<NoAdsBannerViewModel>(NoAdsBannerModel(*localizationService)));
    // Created beneath the root, which is kept across loads, so the banner lives on when the scene
    // changes. The root must exist by now.
    const Ref<Window> banner = assets->Create<Window>(path, &uiRoot->Object());
    banner->Create(bundle);
    return banner;
}

Ref<Window> UIFactory::CreateVipStatusUpsell(Ref<WindowContainer> container,
                                             const Callback<>& /*onPurchased*/) {
    Bundle bundle;
    bundle.Put("viewModel", Make<VipStatusUpsellViewModel>(*localizationService));
    return CreateWindow(ResourcesUi::VipStatusUpsellView, bundle, container);
}

Ref<Window> UIFactory::CreateNeedChipsUpsell(Ref<WindowContainer> container,
                                             const std::vector<DominoChipsCurrency>& packs) {
    Bundle bundle;
    bundle.Put("viewModel",
               Make<NeedChipsUpsellViewModel>(NeedChipsUpsellModel(*localizationService, packs)));
    return CreateWindow(ResourcesUi::NeedChipsUpsell, bundle, container);
}

// --- Before and after adverts

Ref<Window> UIFactory::CreateBeforeFirstInterstitialView(const Callback<>& onPress) {
    Bundle bundle;
    // The callback travels inside the model, so the view needs no knowledge of what follows the
    // press.
    bundle.Put("viewModel", Make<BeforeFirstInterstitialViewModel>(BeforeFirstInterstitialModel(onPress)));
    return CreateWindow(ResourcesUi::BeforeFirstInterstitialView, bundle);
}

Ref<Window> UIFactory::CreateAfterSecondInterstitialView(const Callback<>& onPress,
                                                         WindowService& windowService,
                                                         Ref<WindowContainer> container) {
    Bundle bundle;
    bundle.Put("viewModel",
               Make<AfterSecondInterstitialViewModel>(AfterSecondInterstitialModel(onPress, &windowService)));
    return CreateWindow(ResourcesUi::AfterSecondInterstitialView, bundle, container);
}

// --- What was won, and what can be

Ref<Window> UIFactory::CreateEarnedXpView(const std::string& message, Ref<WindowContainer> container) {
    Bundle bundle;
    bundle.Put("viewModel", Make<EarnedXpViewModel>(EarnedXpModel{message}));
    return CreateWindow(ResourcesUi::EarnedXpView, bundle, container);
}

// What the player has gained since he saw them last is shown once.
Ref<Window> UIFactory::CreateDailyMissionsView() {
    MissionsData& data = dataService->Missions();
    std::vector<MissionDisplayConfig> missions;
    for (const Mission& mission : data.Missions()) {
        // Progress, difference and claim are copied as they stand before the claiming below. That
        // is how the window can still show what is new, although the data has moved on by then.
        missions.push_back({.Progress = mission.progress,
                            .ProgressDifference = data.HaveToShowProgress(mission.type),
                            .Goal = mission.goal,
                            .IsClaimed = mission.isClaimed,
                            .RewardChipValue = mission.reward.dominoChipsAmount});
    }
    Bundle bundle;
    bundle.Put("viewModel",
               Make<DailyMissionsViewModel>(DailyMissionsModel(*localizationService, std::move(missions))));
    const Ref<Window> window = CreateWindow(ResourcesUi::DailyMissionsView, bundle);
    // Nothing is claimed if no window came up, so the player's gain is kept for a time when he can
    // see it.
    if (!window) return nullptr;
    // Must stay behind the loop that gathers the display values, or their differences would be
    // read after the claim.
    for (const Mission& mission : data.Missions()) data.ClaimTheMission(mission.type);
    return window;
}

Ref<Window> UIFactory::CreateTodayLiveOpsView(LiveOpsData::Type type, Clock::Ticks time) {
    Bundle bundle;
    // The time is handed over in ticks and unformatted; the model has the texts it needs to word
    // it.
    bundle.Put("viewModel", Make<TodayLiveOpsViewModel>(TodayLiveOpsModel(*localizationService, type, time)));
    return CreateWindow(ResourcesUi::TodayLiveOpsView, bundle);
}

Ref<Window> UIFactory::CreateEarnedLiveOpsView(LiveOpsData::Type type, int value, int additionalValue) {
    Bundle bundle;
    bundle.Put("viewModel", Make<EarnedLiveOpsViewModel>(
                                EarnedLiveOpsModel(*localizationService, type, value, additionalValue)));
    return CreateWindow(ResourcesUi::EarnedLiveOpsView, bundle);
}

Ref<Window> UIFactory::CreateFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config) {
    Bundle bundle;
    bundle.Put("viewModel", Make<FlyingCurrencyViewModel>(FlyingCurrencyModel{config}));
    return CreateWindow(ResourcesUi::FlyingCurrencyView, bundle);
}

// They have one view, which knows what differs between them.
Ref<Window> UIFactory::CreateRoundSummary(std::string_view view, const RoundSummaryViewConfig& config,
                                          Reward reward) {
    Bundle bundle;
    // There is no view model here: the view reads the three values by these keys, so a key changed
    // here must be changed there too. The path is fixed, and the name under "view" tells which
    // summary is meant.
    bundle.Put("view", view);
    bundle.Put("config", config);
    bundle.Put("rewardResult", reward);
    return CreateWindow("UI/RoundSummaryView", bundle);
}

// --- Small games

Ref<Window>
UIFactory::CreateBeforeMatchmakingSpinwheelView(Reward reward,
                                                const BeforeMatchmakingSpinwheelViewConfig& config) {
    Bundle bundle;
    bundle.Put("viewModel", Make<BeforeMatchmakingSpinwheelViewModel>(
                                BeforeMatchmakingSpinwheelModel(*localizationService, config)));
    // The reward lies beside the view model in the bundle and not within it, unlike in the
    // roulette below, whose model receives it.
    bundle.Put("rewardResult", reward);
    return CreateWindow(ResourcesUi::BeforeMatchmakingSpinwheelView, bundle);
}

Ref<Window> UIFactory::CreateFreeChipsRouletteView(Reward reward, const RouletteFreeChipsConfig& config,
                                                   WindowService& windowService) {
    Bundle bundle;
    bundle.Put("viewModel",
               Make<FreeChipsRouletteViewModel>(Make<FreeChipsRouletteModel>(
                   *localizationService, config, Services::Get<NetworkService>(), &windowService, reward)));
    return CreateWindow(ResourcesUi::FreeChipsRouletteView, bundle);
}

Ref<Window> UIFactory::CreateScratcherMinigameView(Reward, WindowService&) {
    Bundle bundle;
    bundle.Put("viewModel", Make<ScratcherMinigameViewModel>(
                                Make<ScratcherMinigameModel>(Services::Get<NetworkService>(), dataService)));
    return CreateWindow(ResourcesUi::ScratcherMinigameView, bundle);
}

Ref<Window> UIFactory::CreateScratcherMatchResultView(const AsyncResult<>& rewardResult, WindowService&) {
    const std::vector<ScratcherGameConfig::Item>& prizes = dataService->RemoteConfig().ScratcherItems;
    // Tested before anything is built: with too few prizes in the remote configuration there is no
    // game, and the caller gets null just as for a view that cannot be shown.
    if (!ScratcherCards::AreEnough(prizes)) return nullptr;
    Bundle bundle;
    bundle.Put("viewModel", Make<ScratcherMatchResultViewModel>(ScratcherMatchResultModel(
                                Services::Get<NetworkService>(), prizes, rewardResult)));
    return CreateWindow(ResourcesUi::ScratcherMatchResultView, bundle);
}

// --- What the team wants to know

Ref<Window> UIFactory::CreateRateUsView(const Callback<>& success, const Callback<>& failure) {
    Bundle bundle;
    // The order counts: both callbacks have the same type, so the compiler would not notice if
    // they were swapped.
    bundle.Put("viewModel", Make<RateUsViewModel>(RateUsModel(success, failure)));
    return CreateWindow(ResourcesUi::RateUsView, bundle);
}

// It lies on the canvas that it raises, so that it is in front of all else.
Ref<Window> UIFactory::CreateSendToChatWebhookView(Ref<ILogsHandler> logsHandler) {
    Bundle bundle;
    bundle.Put("viewModel", Make<SendToChatWebhookViewModel>(Make<SendToChatWebhookModel>(logsHandler)));
    // Bypasses CreateWindow to be placed beneath the root, so CreateRoot has to come first here as
    // well.
    const Ref<Window> window = assets->Create<Window>(ResourcesUi::SendToChatWebhookView, &uiRoot->Object());
    window->Create(bundle);
    return window;
}

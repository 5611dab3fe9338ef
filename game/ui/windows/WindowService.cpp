/*
 * Opens the game's windows and tells callers when they end. Except for the banner, a Show method
 * has the factory build a window, passes it through Open and, where someone waits, starts a
 * routine that watches it. The factory may give nothing; the routines then do not wait, but cancel
 * the result or go on to the callback. Upsells that are followed share the count openUpsells,
 * which the ad manager and the notices before and after adverts depend on. The root is created in
 * the constructor, before a window can be asked for.
 */
#include "game/ui/windows/WindowService.h"

#include "engine/text/Json.h"
#include "engine/ui/Window.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/net/NetworkService.h"
#include "game/services/Constants.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/IUIFactory.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"

#include <algorithm>
#include <optional>

namespace {

using ResourcesUi = Constants::ResourcesUi;

const EngineLog& logger = LogProvider::GetLogger("WindowService");

// The least number of items that a configured wheel must have to be used.
constexpr std::size_t wheelSegments = 6;
constexpr float secondsUntilUpsellIsGone = 0.7f;

// Shows what the factory has built, if anything.
Ref<Window> Open(Ref<Window> window, std::string_view view) {
    if (window) {
        window->Show();
    } else {
        logger.Warn("{} cannot be shown", view);
    }
    // An empty window is handed on as well, so that the routine behind it can take its path for no
    // window.
    return window;
}

// --- How those go on who wait for a window. They hear of its end in the frame after it.

// The result is what the window answers, once it has gone.
template<class T>
Routine PassAnswer(Ref<Window> window, AsyncResult<T> result, AsyncResult<T> answer = {}) {
    // Without a window nobody could answer, so the waiting caller gets a cancelled result instead
    // of a completed one.
    if (!window) result.Cancel();
    // The reference turns empty when the window is destroyed; one that is merely hidden still
    // keeps the caller waiting.
    co_await Until([=] { return !window; });
    result.Complete(answer.Value());
}

// Notices that the main connection is lost.
struct ConnectionWatch : Host {
    bool isLost = false;

    ConnectionWatch() { Situation::OnLostConnectionMain.Add(this, &ConnectionWatch::Hear); }
    void Hear() { isLost = true; }
};

// A game's window and its result end together, at the latest with the connection.
template<class T>
Routine EndTogether(Ref<Window> window, AsyncResult<T> result) {
    if (!window) result.Cancel();
    // It listens from here until the routine ends, so a connection lost before this point does not
    // count.
    ConnectionWatch connection;
    // Capturing by reference works here because these variables live in the coroutine's frame for
    // as long as it waits.
    co_await Until([&] { return !window || !result.IsPending() || connection.isLost; });
    // This is for a result still pending, when the window has gone or the connection is lost
    // without an answer.
    result.Cancel();
    if (window) window->Dismiss();
}

// Who leaves without a word does not like it.
Routine TellOpinion(Ref<Window> window, AsyncResult<bool> isLiked, Callback<> success, Callback<> failure) {
    // With no window there is nothing to wait for, and the unanswered question leads straight to
    // the failure callback.
    if (window) co_await Until([=] { return !window || !isLiked.IsPending(); });
    isLiked.Value() ? success() : failure();
}

// --- What the team has set

std::optional<BeforeMatchmakingSpinwheelViewConfig> FindWheel(const std::string& text, SceneType room) {
    std::vector<BeforeMatchmakingSpinwheelViewConfig> wheels;
    if (!Json::Parse(text).ToFreely(wheels)) return std::nullopt;
    const auto found = std::ranges::find(wheels, room, &BeforeMatchmakingSpinwheelViewConfig::sceneType);
    if (found == wheels.end() || found->items.size() < wheelSegments) return std::nullopt;
    return *found;
}

// One item is enough here, unlike for the wheel, and the room plays no part.
std::optional<RouletteFreeChipsConfig> ReadRoulette(const std::string& text) {
    RouletteFreeChipsConfig roulette;
    if (!Json::Parse(text).ToFreely(roulette) || roulette.items.empty()) return std::nullopt;
    return roulette;
}

std::string_view SummaryOf(const RoundSummaryViewConfig& round) {
    // The indices are, from the outside in: bonus or not, two players or not, won or lost.
    constexpr std::string_view views[][2][2] = {
        {{ResourcesUi::RoundSummaryLose4View, ResourcesUi::RoundSummaryWin4View},
         {ResourcesUi::RoundSummaryLose2View, ResourcesUi::RoundSummaryWin2View}},
        {{ResourcesUi::RoundSummaryLose4BonusView, ResourcesUi::RoundSummaryWin4BonusView},
         {ResourcesUi::RoundSummaryLose2BonusView, ResourcesUi::RoundSummaryWin2BonusView}},
    };
    // Any other number of players takes the views for four. Two players with a bonus and a lost
    // round give [1][1][0], the losing bonus view for two.
    const bool isForTwo = round.Players.size() == 2;
    return views[round.HaveBonus][isForTwo][round.RoundWon];
}

}

WindowService::WindowService(Ref<IUIFactory> uiFactory, Ref<NetworkService> networkService,
                             Ref<IDataService> dataService)
    : uiFactory(uiFactory),
      networkService(networkService),
      dataService(dataService) {
    uiFactory->CreateRoot();
}

// --- Offers

void WindowService::ShowNoAdsUpsell(const Callback<>& OnPurchased, const Callback<>& OnClose) {
    const Ref<Window> upsell =
        Open(uiFactory->CreateUpsell("NoAdsMainMenu", upsellsContainer, OnPurchased), "The no-ads upsell");
    // Kept so that HideNoAdsUpsell can close it later; the VIP upsell is not on this list and
    // stays open then.
    if (upsell) noAdsUpsells.push_back(upsell);
    Start(FollowUpsell(upsell, OnClose));
}

void WindowService::ShowVipStatusUpsell(const Callback<>& onPurchased, const Callback<>& onClose) {
    const Ref<Window> upsell = Open(uiFactory->CreateVipStatusUpsell(upsellsContainer, onPurchased),
                                    ResourcesUi::VipStatusUpsellView);
    Start(FollowUpsell(upsell, onClose));
}

// The close callback runs in any case, at once if no window could be built, so a caller can rely
// on it to go on.
Routine WindowService::FollowUpsell(Ref<Window> upsell, Callback<> onClose) {
    if (upsell) {
        SoundManager::PlayOneShot(SoundEffectType::NotificationDialog);
        CountUpsells(1);
        // Being hidden is enough. An upsell closed by HideNoAdsUpsell thus stops counting before
        // its object is destroyed.
        co_await Until([=] { return !upsell || !upsell->IsShown(); });
        // Balances the count above. Both stand inside the branch, since an upsell that never
        // opened must not lower it.
        CountUpsells(-1);
    }
    onClose();
}

// A count is needed because upsells can overlap: with two open, closing one leaves 1, and the ad
// manager is still told that one is showing.
void WindowService::CountUpsells(int more) {
    openUpsells += more;
    // The count is kept even while there is no ad manager; one that appears later gets the state
    // at the next change.
    if (AdManagerBase::I) AdManagerBase::I->IsUpsellShowing = openUpsells > 0;
}

void WindowService::HideNoAdsUpsell() {
    // Upsells that have closed by other means are dropped first, so the last entry is the newest
    // one still shown.
    std::erase_if(noAdsUpsells, [](const Ref<Window>& upsell) { return !upsell || !upsell->IsShown(); });
    if (noAdsUpsells.empty()) return;
    const Ref<Window> upsell = noAdsUpsells.back();
    // Taken off the list before it is hidden, so that a further call reaches the one opened before
    // it.
    noAdsUpsells.pop_back();
    upsell->Hide();
    upsell->Object().Destroy(secondsUntilUpsellIsGone);
}

void WindowService::ShowNeedChipsUpsell(const std::vector<DominoChipsCurrency>& packs) {
    Open(uiFactory->CreateNeedChipsUpsell(upsellsContainer, packs), ResourcesUi::NeedChipsUpsell);
}

void WindowService::ShowNoAdsBanner() {
    // One banner is reused from call to call, and built anew only if there is none or it has been
    // destroyed.
    if (!noAdsBanner) noAdsBanner = uiFactory->CreateBanner();
    if (!noAdsBanner) return;
    // The user's status is read at each call, so a banner shown earlier disappears, without
    // animation, once he is a VIP.
    if (dataService->User().vip) {
        noAdsBanner->Hide(false);
    } else {
        noAdsBanner->Show();
    }
}

void WindowService::HideNoAdsBanner(bool useAnimation) {
    if (noAdsBanner) noAdsBanner->Hide(useAnimation);
}

// The loop ends because each call shortens the list: it removes the newest shown upsell, or finds
// that all have closed and empties it.
void WindowService::DisableSubscriptionWindows(bool useAnimation) {
    while (!noAdsUpsells.empty()) HideNoAdsUpsell();
    HideNoAdsBanner(useAnimation);
}

// --- To read

void WindowService::ShowPrivacyPolicy() {
    Open(uiFactory->CreatePrivacyPolicy(), "The privacy policy");
}
void WindowService::ShowSubscriptionTerms() {
    Open(uiFactory->CreateSubscriptionTerms(), "The subscription terms");
}
void WindowService::ShowTermsOfServices() {
    Open(uiFactory->CreateTermsOfServices(), "The terms of service");
}

void WindowService::ShowAllFiveTutorialMenuView() {
    ShowTutorialMenu(uiFactory->CreateAllFiveTutorialMenuView(), ResourcesUi::AllFiveTutorialMenuView,
                     DominoMatchType::AllFive, MainMenuBlockType::AllFives,
                     dataService->Tutorial().IsAllFiveTutorialPassed);
}
void WindowService::ShowDrawTutorialMenuView() {
    ShowTutorialMenu(uiFactory->CreateDrawTutorialMenuView(), ResourcesUi::DrawTutorialMenuView,
                     DominoMatchType::Draw, MainMenuBlockType::Draw,
                     dataService->Tutorial().IsDrawTutorialPassed);
}
void WindowService::ShowBlockTutorialMenuView() {
    ShowTutorialMenu(uiFactory->CreateBlockTutorialMenuView(), ResourcesUi::BlockTutorialMenuView,
                     DominoMatchType::Block, MainMenuBlockType::Block,
                     dataService->Tutorial().IsBlockTutorialPassed);
}

void WindowService::ShowTutorialMenu(Ref<Window> window, std::string_view view, DominoMatchType game,
                                     MainMenuBlockType block, bool isKnown) {
    // If the menu did not open, nothing is recorded: no analytics event, no centered block and no
    // tutorial progress.
    if (!Open(window, view)) return;
    AnalyticsManager::SendTutorialShown(game);
    dataService->Promotions().SaveCenteredBlock(block);
    // Reported when the menu is shown, not when it is closed, and left out if the stored data
    // already has this tutorial as passed.
    if (!isKnown) networkService->SetNewTutorialPassed(game);
}

// --- Before and after adverts

void WindowService::ShowBeforeFirstInterstitialView(const Callback<>& onPress) {
    // The button only completes this shared result. The caller's callback runs from FollowNotice,
    // which also covers a notice closed without a press.
    const AsyncResult<> isPressed;
    const Ref<Window> notice =
        Open(uiFactory->CreateBeforeFirstInterstitialView({this, [=] { isPressed.Complete(); }}),
             ResourcesUi::BeforeFirstInterstitialView);
    Start(FollowNotice(notice, isPressed, onPress));
}

void WindowService::ShowAfterSecondInterstitialView(const Callback<>& onPress) {
    const AsyncResult<> isPressed;
    const Ref<Window> notice = Open(uiFactory->CreateAfterSecondInterstitialView(
                                        {this, [=] { isPressed.Complete(); }}, *this, upsellsContainer),
                                    ResourcesUi::AfterSecondInterstitialView);
    Start(FollowNotice(notice, isPressed, onPress));
}

// An upsell to which the notice has led answers in its place.
Routine WindowService::FollowNotice(Ref<Window> notice, AsyncResult<> answer, Callback<> next) {
    if (notice) {
        // A press goes on at once. If the notice is closed while an upsell is open, openUpsells is
        // 1 and the wait lasts until it is back at 0.
        co_await Until([=, this] { return !answer.IsPending() || (!notice && openUpsells == 0); });
    }
    next();
}

// --- What was won, and what can be

void WindowService::ShowEarnedXpView(const std::string& message) {
    Start(ForgetEarnedXp(
        Open(uiFactory->CreateEarnedXpView(message, upsellsContainer), ResourcesUi::EarnedXpView)));
}

// It is told once.
Routine WindowService::ForgetEarnedXp(Ref<Window> told) {
    // The reset below comes after the window has gone, or at once if there was none.
    if (told) co_await Until([=] { return !told; });
    PW1916_XpEarnedCondition(dataService->Player()).ResetXpBefore();
}

void WindowService::ShowDailyMissionsView(const AsyncResult<>& result) {
    // No answer is passed along, so the result says only that the window has gone, or is cancelled
    // if it never came.
    Start(PassAnswer(Open(uiFactory->CreateDailyMissionsView(), ResourcesUi::DailyMissionsView), result));
}

void WindowService::ShowTodayLiveOpsView(LiveOpsData::Type type, Clock::Ticks time,
                                         const AsyncResult<>& result) {
    Start(PassAnswer(Open(uiFactory->CreateTodayLiveOpsView(type, time), ResourcesUi::TodayLiveOpsView),
                     result));
}

void WindowService::ShowEarnedLiveOpsView(LiveOpsData::Type type, int value, int additionalValue,
                                          const AsyncResult<>& result) {
    Start(PassAnswer(Open(uiFactory->CreateEarnedLiveOpsView(type, value, additionalValue),
                          ResourcesUi::EarnedLiveOpsView),
                     result));
}

void WindowService::ShowFlyingCurrencyView(const FlyingCurrencyViewConfig::Item& config,
                                           const AsyncResult<>& result) {
    Start(PassAnswer(Open(uiFactory->CreateFlyingCurrencyView(config), ResourcesUi::FlyingCurrencyView),
                     result));
}

// --- Small games

void WindowService::ShowRoundResultView(const RoundSummaryViewConfig& config,
                                        const AsyncResult<bool>& result) {
    // The window gets a result of its own. The caller's is completed with its value only after the
    // window has gone, so play does not go on behind an open summary.
    const AsyncResult<bool> reward;
    const std::string_view view = SummaryOf(config);
    Start(PassAnswer(Open(uiFactory->CreateRoundSummary(view, config, reward), view), result, reward));
}

void WindowService::ShowBeforeMatchmakingSpinwheelView(const AsyncResult<bool>& result) {
    // The room's scene type picks the wheel, and a game without network has its room in a separate
    // place.
    const RoomData& room =
        dataService->Match().IsNetworkGame ? dataService->Room() : dataService->OfflineRoom();
    const auto wheel = FindWheel(dataService->RemoteConfig().BeforeMatchConfig, room.SceneType);
    const AsyncResult<bool> reward;
    const Ref<Window> window =
        wheel ? uiFactory->CreateBeforeMatchmakingSpinwheelView(reward, *wheel) : nullptr;
    Start(PassAnswer(Open(window, ResourcesUi::BeforeMatchmakingSpinwheelView), result, reward));
}

void WindowService::ShowFreeChipsRouletteView(const AsyncResult<bool>& result) {
    const auto roulette = ReadRoulette(dataService->RemoteConfig().RouletteFreeChipsConfig);
    // The window completes the caller's own result here. The caller can go on as soon as it is
    // settled, and EndTogether then dismisses the window.
    const Ref<Window> window =
        roulette ? uiFactory->CreateFreeChipsRouletteView(result, *roulette, *this) : nullptr;
    Start(EndTogether(Open(window, ResourcesUi::FreeChipsRouletteView), result));
}

void WindowService::ShowScratcherMinigameView(const AsyncResult<bool>& result) {
    // Nothing is read from the remote configuration for this game, so whether it opens depends on
    // the factory alone.
    Start(EndTogether(
        Open(uiFactory->CreateScratcherMinigameView(result, *this), ResourcesUi::ScratcherMinigameView),
        result));
}

void WindowService::ShowScratcherMatchResultView(const AsyncResult<>& result) {
    Start(EndTogether(
        Open(uiFactory->CreateScratcherMatchResultView(result, *this), ResourcesUi::ScratcherMatchResultView),
        result));
}

// --- What the team wants to know

void WindowService::ShowRateUsView(const Callback<>& success, const Callback<>& failure) {
    // Both buttons complete the same result, one with true and one with false, and TellOpinion
    // turns it into one of the two callbacks.
    const AsyncResult<bool> isLiked;
    const Ref<Window> window = Open(uiFactory->CreateRateUsView({this, [=] { isLiked.Complete(true); }},
                                                                {this, [=] { isLiked.Complete(false); }}),
                                    ResourcesUi::RateUsView);
    Start(TellOpinion(window, isLiked, success, failure));
}

void WindowService::ShowSendToChatWebhookView(Ref<ILogsHandler> logsHandler) {
    // Nobody waits for this window, so no routine follows it.
    Open(uiFactory->CreateSendToChatWebhookView(logsHandler), ResourcesUi::SendToChatWebhookView);
}

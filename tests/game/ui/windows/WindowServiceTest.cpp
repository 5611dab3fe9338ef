/*
 * Opens windows through the service over a factory whose windows are empty, and checks that
 * whoever waits for one goes on when he should and no earlier. The factory notes the last name
 * asked for, the last window and the callbacks or reward handed to it; the tests then answer,
 * close, load a scene or lose the connection in place of the player. A hub object with the
 * managers outlives scene loads, and Wait runs the frames in which a closing takes effect.
 */
#include "game/ui/windows/WindowService.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Window.h"
#include "game/ads/AdManagerBase.h"
#include "game/core/AllClasses.h"
#include "game/core/DesktopServices.h"
#include "game/core/MainManager.h"
#include "game/data/DataService.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/StoreData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/windows/IUIFactory.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

// Has an empty window for whatever is asked of it, and keeps what the player could answer there.
struct EmptyWindows : Host, IUIFactory {
    // Set to false, it makes New give back an empty reference, as for a view that is missing.
    bool hasViews = true;
    std::string asked;
    Ref<Window> window; // the last one
    // The reward and the two callbacks stay from one window to the next until another New
    // overwrites them, so a test has to copy one that it still needs before it opens a further
    // window.
    AsyncResult<bool> reward;
    Callback<> press;
    Callback<> refuse;
    std::size_t slots = 0;

    // The name is noted before the check, so asked also tells of views that could not be made. The
    // window is created here, but showing it is left to the service.
    Ref<Window> New(std::string_view name) {
        asked = name;
        if (!hasViews) return {};
        window = &SceneObject::New(name, &WindowContainer::Default()->Root()).Add<Window>();
        window->Create({});
        return window;
    }
    Ref<Window> New(std::string_view name, const AsyncResult<bool>& newReward) {
        reward = newReward;
        return New(name);
    }
    Ref<Window> New(std::string_view name, const Callback<>& newPress, const Callback<>& newRefuse = {}) {
        press = newPress;
        refuse = newRefuse;
        return New(name);
    }

    using Upsells = Ref<WindowContainer>;
    void CreateRoot() override {}
    Ref<ForceUpdateView> CreateForceUpdateView() override { return {}; }
    Ref<Window> CreatePrivacyPolicy() override { return New("Privacy"); }
    Ref<Window> CreateSubscriptionTerms() override { return New("Subscriptions"); }
    Ref<Window> CreateTermsOfServices() override { return New("Terms"); }
    Ref<Window> CreateBlockTutorialMenuView() override { return New("Block"); }
    Ref<Window> CreateUpsell(std::string_view name, Upsells, const Callback<>& buy) override {
        return New(name, buy);
    }
    Ref<Window> CreateBanner() override { return New("Banner"); }
    Ref<Window> CreateVipStatusUpsell(Upsells, const Callback<>& buy) override { return New("VIP", buy); }
    Ref<Window> CreateBeforeFirstInterstitialView(const Callback<>& ok) override { return New("Before", ok); }
    Ref<Window> CreateAfterSecondInterstitialView(const Callback<>& ok, WindowService&, Upsells) override {
        return New("After", ok);
    }
    Ref<Window> CreateEarnedXpView(const std::string&, Upsells) override { return New("XP"); }
    Ref<Window> CreateDailyMissionsView() override { return New("Missions"); }
    Ref<Window> CreateTodayLiveOpsView(LiveOpsData::Type, Clock::Ticks) override { return New("Today"); }
    Ref<Window> CreateEarnedLiveOpsView(LiveOpsData::Type, int, int) override { return New("Earned"); }
    Ref<Window> CreateFlyingCurrencyView(const FlyingCurrencyViewConfig::Item&) override {
        return New("Flying");
    }
    Ref<Window> CreateRoundSummary(std::string_view view, const RoundSummaryViewConfig&, Reward r) override {
        return New(view, r);
    }
    Ref<Window>
    CreateBeforeMatchmakingSpinwheelView(Reward r,
                                         const BeforeMatchmakingSpinwheelViewConfig& config) override {
        slots = config.items.size();
        return New("Wheel", r);
    }
    Ref<Window> CreateFreeChipsRouletteView(Reward r, const RouletteFreeChipsConfig& config,
                                            WindowService&) override {
        slots = config.items.size();
        return New("Roulette", r);
    }
    Ref<Window> CreateScratcherMinigameView(Reward r, WindowService&) override { return New("Card", r); }
    Ref<Window> CreateScratcherMatchResultView(const AsyncResult<>&, WindowService&) override {
        return New("MatchCard");
    }
    Ref<Window> CreateRateUsView(const Callback<>& yes, const Callback<>& no) override {
        return New("RateUs", yes, no);
    }
};

// The entries differ in length, two items against six, so the number of slots shows which one was
// taken.
constexpr std::string_view wheels = R"([{"sceneType":3,"items":[{"type":4,"amount":100,"weight":1},{}]},
    {"sceneType":1,"items":[{},{},{},{},{},{}],"waitingTime":5}])";

// Somebody who has opened a window and cannot go on before he hears of it.
struct Waiter : Host {
    AsyncResult<> seen;
    AsyncResult<bool> won;
    std::string called;

    // Each call adds its letter, so the text shows who was called, in what order and how often.
    Callback<> Call(char letter) {
        return {this, [this, letter] { called += letter; }};
    }
    // A result that was never handed out stays pending, so this serves for waiters of each kind.
    bool GoesOn() const { return !seen.IsPending() || !won.IsPending() || !called.empty(); }
};

struct WindowServiceTest : testing::Test, Host {
    DataFolder folder;
    // Runs as an initializer, so that classes and device services are there before the members
    // below are made.
    const bool hasDevice = (AddAllClasses(), AddDesktopServices(), true);
    IDataService& data = Services::Add<IDataService>(Make<DataService>());
    SettingsDataMock& settings = Services::Add<SettingsDataMock>(Make<SettingsDataMock>());
    NetworkService& network = Services::Add<NetworkService>(Make<NetworkService>(&data, &settings));
    Own<EmptyWindows> views = Make<EmptyWindows>();
    Own<WindowService> windows = Make<WindowService>(views.get(), &network, &data);

    WindowServiceTest() {
        SceneObject& hub = SceneObject::New("hub");
        // The test that loads another scene still needs the managers afterwards, so the hub must
        // not go with the old scene.
        Scenes::KeepAcrossLoads(hub);
        hub.Add<MainManager>().SetOn(false);
        hub.Add<AdManagerBase>();
        Set(data.Match().IsNetworkGame, true);
        data.RemoteConfig().BeforeMatchConfig = wheels;
        data.RemoteConfig().RouletteFreeChipsConfig = R"({"items":[{"amount":75}]})";
    }
    ~WindowServiceTest() override { Services::Clear(); }

    // Steps of 0.05 s, rounded up: the default of 0.1 runs two frames.
    static void Wait(double seconds = 0.1) {
        for (double time = 0; time < seconds; time += 0.05) Frames::Run(0.05);
    }
    static bool IsUpsellShowing() { return AdManagerBase::I->IsUpsellShowing; }
};

struct Case {
    const char* window;
    // A lambda without captures turns into this plain pointer, so each row of the table can name
    // its own method and its own kind of waiting.
    void (*open)(WindowService& windows, Waiter& waiter);
    // True for windows that close when the main connection is lost.
    bool endsWithConnection = false;
};
const Case cases[] = {
    {"NoAdsMainMenu", [](auto& w, auto& who) { w.ShowNoAdsUpsell({}, who.Call('n')); }},
    {"VIP", [](auto& w, auto& who) { w.ShowVipStatusUpsell({}, who.Call('v')); }},
    {"Before", [](auto& w, auto& who) { w.ShowBeforeFirstInterstitialView(who.Call('b')); }},
    {"After", [](auto& w, auto& who) { w.ShowAfterSecondInterstitialView(who.Call('a')); }},
    {"RateUs", [](auto& w, auto& who) { w.ShowRateUsView({}, who.Call('r')); }},
    {"Missions", [](auto& w, auto& who) { w.ShowDailyMissionsView(who.seen); }},
    {"Today", [](auto& w, auto& who) { w.ShowTodayLiveOpsView({}, {}, who.seen); }},
    {"Earned", [](auto& w, auto& who) { w.ShowEarnedLiveOpsView({}, 5, 10, who.seen); }},
    {"Flying", [](auto& w, auto& who) { w.ShowFlyingCurrencyView({}, who.seen); }},
    {"UI/RoundSummaryLose4View", [](auto& w, auto& who) { w.ShowRoundResultView({}, who.won); }},
    {"Wheel", [](auto& w, auto& who) { w.ShowBeforeMatchmakingSpinwheelView(who.won); }},
    {"Roulette", [](auto& w, auto& who) { w.ShowFreeChipsRouletteView(who.won); }, true},
    {"Card", [](auto& w, auto& who) { w.ShowScratcherMinigameView(who.won); }, true},
    {"MatchCard", [](auto& w, auto& who) { w.ShowScratcherMatchResultView(who.seen); }, true},
};

}

// Four waiters go through four ends: the window is closed, taken away with its scene, cut off from
// the server, or never made. Each opens it anew, and the checks on all four come last, so that a
// second call that arrives late is caught too.
TEST_F(WindowServiceTest, whoever_waits_for_a_window_goes_on_whatever_becomes_of_it) {
    for (const Case& c : cases) {
        SCOPED_TRACE(c.window);
        const auto open = [&](Waiter& waiter) {
            c.open(*windows, waiter);
            EXPECT_EQ(views->asked, c.window);
            EXPECT_TRUE(views->window->IsShown());
            Wait();
            EXPECT_FALSE(waiter.GoesOn());
        };
        Waiter closing, leaving, offline, alone;
        open(closing);
        views->window->Close();
        Wait();
        EXPECT_TRUE(closing.GoesOn());

        open(leaving);
        Scenes::Load("Maintenance");
        Wait();
        EXPECT_TRUE(leaving.GoesOn());

        open(offline);
        MainManager::I->OnLostConnectionMain.Raise();
        Wait();
        EXPECT_EQ(offline.GoesOn(), c.endsWithConnection);
        EXPECT_EQ(!views->window, c.endsWithConnection);
        // Windows that do not depend on the connection are still open here and must go before the
        // next part.
        if (views->window) views->window->Close();
        Wait();

        views->hasViews = false;
        LogLines log;
        c.open(*windows, alone);
        // Checked without Wait: with no window, the waiter is let go within the call itself, and
        // one line in the log tells of it.
        EXPECT_TRUE(alone.GoesOn());
        EXPECT_EQ(log.lines.size(), 1);
        views->hasViews = true;
        Wait();
        for (const Waiter* waiter : {&closing, &leaving, &offline, &alone}) {
            EXPECT_LE(waiter->called.size(), 1);
            // A window that ends without a reward counts as not won, and a result that was not
            // used reads as false too.
            EXPECT_FALSE(waiter->won.Value());
        }
    }
}

TEST_F(WindowServiceTest, the_first_answer_of_a_window_counts) {
    Waiter wheel, roulette, rating, advert;
    windows->ShowBeforeMatchmakingSpinwheelView(wheel.won);
    views->reward.Complete(true);
    Wait();
    EXPECT_TRUE(wheel.won.IsPending()) << "the player still looks at his prize";
    // Closing keeps the true that came first and does not turn it into a cancellation.
    views->window->Close();
    Wait();
    EXPECT_TRUE(wheel.won.Value());

    windows->ShowFreeChipsRouletteView(roulette.won);
    // The roulette, unlike the wheel, closes by itself once the reward is there.
    views->reward.Complete(true);
    Wait();
    EXPECT_TRUE(roulette.won.Value());
    EXPECT_FALSE(views->window);

    windows->ShowRateUsView(rating.Call('y'), rating.Call('n'));
    // Closing alone calls the second callback, as the table above shows; after a yes, neither the
    // no nor the closing may add to it.
    views->press();
    views->refuse();
    views->window->Close();
    Wait();
    EXPECT_EQ(rating.called, "y");

    windows->ShowBeforeFirstInterstitialView(advert.Call('a'));
    views->press();
    views->window->Close();
    Wait();
    EXPECT_EQ(advert.called, "a");
}

TEST_F(WindowServiceTest, a_wheel_that_the_team_has_not_set_up_right_does_not_open) {
    RemoteConfigData& config = data.RemoteConfig();
    for (const char* text : {"", "[]", "{}", R"([{"sceneType":1,"items":[{},{},{}]}])",
                             R"([{"sceneType":5,"items":[{},{},{},{},{},{}]}])"}) {
        // The same text goes to both. The wheel reads a list of rooms and the roulette a single
        // object with items, so {} fails for the one as no list and for the other for want of
        // items.
        config.BeforeMatchConfig = config.RouletteFreeChipsConfig = text;
        Waiter wheel, roulette;
        LogLines log;
        windows->ShowBeforeMatchmakingSpinwheelView(wheel.won);
        windows->ShowFreeChipsRouletteView(roulette.won);
        EXPECT_TRUE(wheel.won.IsCancelled()) << text;
        EXPECT_TRUE(roulette.won.IsCancelled()) << text;
        EXPECT_EQ(log.lines.size(), 2) << text;
    }
    // The factory is not even asked: the configuration is checked before a view is made.
    EXPECT_EQ(views->asked, "");

    // Each room has its own, also without the server.
    config.BeforeMatchConfig = wheels;
    Set(data.Match().IsNetworkGame, false);
    Set(data.OfflineRoom().SceneType, SceneType::SportsBar);
    windows->ShowBeforeMatchmakingSpinwheelView();
    EXPECT_EQ(views->asked, "");
    Set(data.OfflineRoom().SceneType, SceneType::ZozudoRuvizi);
    windows->ShowBeforeMatchmakingSpinwheelView();
    // Six slots belong to the entry with scene type 1, the second in the list, so the room decides
    // and not the position.
    EXPECT_EQ(views->slots, 6);
}

TEST_F(WindowServiceTest, every_offer_can_be_closed) {
    Waiter first, second, vip;
    windows->ShowNoAdsUpsell({}, first.Call('1'));
    const Ref<Window> below = views->window;
    windows->ShowNoAdsUpsell({}, second.Call('2'));
    const Ref<Window> above = views->window;
    windows->ShowVipStatusUpsell({}, vip.Call('v'));
    // Takes the latest no ads offer, not the window opened last, which is the VIP offer.
    windows->HideNoAdsUpsell();
    Wait();
    // The waiter hears of it while the window is still closing; the window itself is gone only
    // after the further 0.7 s below.
    EXPECT_EQ(first.called + second.called, "2");
    EXPECT_TRUE(below->IsShown());
    EXPECT_TRUE(above);
    Wait(0.7);
    EXPECT_FALSE(above);

    // Closes the no ads offer that was left and spares the VIP offer, so the flag for a showing
    // upsell stays up until that one is closed too.
    windows->DisableSubscriptionWindows(true);
    Wait();
    EXPECT_EQ(first.called, "1");
    EXPECT_TRUE(IsUpsellShowing());
    EXPECT_TRUE(views->window->IsShown());
    views->window->Close();
    Wait();
    EXPECT_FALSE(IsUpsellShowing());
    // None is open any more, and the call has to bear that.
    windows->HideNoAdsUpsell();
}

TEST_F(WindowServiceTest, the_game_goes_on_after_an_advert_once_the_offer_behind_it_is_closed) {
    Waiter game;
    windows->ShowAfterSecondInterstitialView(game.Call('g'));
    // Copied now, since the offer opened next overwrites the one in views.
    const Callback<> press = views->press;
    const Ref<Window> notice = views->window;
    // The offer gets the ok of the notice both for buying and for closing, so it may come twice,
    // and the game must still hear it once.
    windows->ShowVipStatusUpsell(press, press);
    // Closing a notice by itself lets the game go on. With the offer open, the game has to wait
    // for that one.
    notice->Close();
    Wait(0.5);
    EXPECT_EQ(game.called, "");
    views->press(); // it is bought
    views->window->Close();
    Wait();
    EXPECT_EQ(game.called, "g");
}

// The view is put together from three facts: won or lost, two players or another number, bonus or
// not. Three players share the views for four, so a lost round of three without bonus gives
// RoundSummaryLose4View. A configuration without players gives the same, as the table above shows.
TEST_F(WindowServiceTest, each_end_of_a_round_has_its_summary) {
    struct Round {
        int players;
        bool hasBonus;
        bool isWon;
        const char* view;
    };
    for (const Round& round : {Round{2, true, true, "UI/RoundSummaryWin2BonusView"},
                               Round{2, true, false, "UI/RoundSummaryLose2BonusView"},
                               Round{2, false, true, "UI/RoundSummaryWin2View"},
                               Round{2, false, false, "UI/RoundSummaryLose2View"},
                               Round{3, true, true, "UI/RoundSummaryWin4BonusView"},
                               Round{4, true, false, "UI/RoundSummaryLose4BonusView"},
                               Round{4, false, true, "UI/RoundSummaryWin4View"},
                               Round{3, false, false, "UI/RoundSummaryLose4View"}}) {
        windows->ShowRoundResultView({.Players = std::vector<RoundSummaryViewConfig::Player>(round.players),
                                      .HaveBonus = round.hasBonus,
                                      .RoundWon = round.isWon});
        EXPECT_EQ(views->asked, round.view);
    }
}

TEST_F(WindowServiceTest, the_menu_offers_first_what_the_player_has_read_about) {
    constexpr int allFives = 1, block = 2;
    // A window that could not be made has not been read, so the centred block stays at 1. It moves
    // to 2 once the window opens.
    views->hasViews = false;
    windows->ShowBlockTutorialMenuView();
    EXPECT_EQ(data.Promotions().GetCenteredBlock(), allFives);
    views->hasViews = true;
    windows->ShowBlockTutorialMenuView();
    EXPECT_EQ(data.Promotions().GetCenteredBlock(), block);
}

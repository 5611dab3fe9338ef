/*
 * Checks when the player sees an ad between two screens and that she always gets to the next one.
 * GoOn stands for one change of screen: it asks the service, waits half a second and returns how
 * many ads were shown, while timesGoneOn tells whether the callback let her go on. Where a notice
 * or an offer stands in between, that count stays 0 until it is closed. The service keeps its own
 * counts from call to call, so the order of the calls within a test is part of what is tested.
 */
#include "engine/scene/Scenes.h"
#include "engine/services/DesktopAnalytics.h"
#include "engine/ui/Button.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/AfterSecondInterstitialView.h"
#include "game/ads/BeforeFirstInterstitialView.h"
#include "game/ads/InterstitialService.h"
#include "game/core/WindowServices.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/store/offers/OfferManager.h"
#include "tests/game/net/OnlinePlayer.h"

namespace {

// Stays open until the player closes it.
struct LastingOffer : OfferProcessor {
    // Set by ShowOffer. Calling it is how the test closes the offer for the player.
    Callback<> close;

    LastingOffer() : OfferProcessor("LastingOffer") {}
    // Never refuses, so only the number of ads decides when it comes.
    bool CheckAvailability() const override { return true; }
    bool ShowOffer(const Callback<>&, const Callback<>& noAction, const Callback<>&) override {
        close = noAction;
        return true;
    }
};

// Ana goes from screen to screen, with ads between them.
struct InterstitialTest : OnlinePlayer {
    Own<InterstitialService> service = Make<InterstitialService>(&data, &network);
    int seen = 0;
    int timesGoneOn = 0;

    // The dialogs, window services and shared objects are there before she signs in, and the
    // listener is added before the first ad can show.
    InterstitialTest() {
        ShowDialogs();
        AddWindowServices(network, data);
        Template::Load("SharedObjects")->Create();
        SignIn();
        Advertising().hasOnlyRewarded = false;
        Advertising().OnShown.Add(this, &InterstitialTest::See);
        Wait(1);
        data.User().version = "3.60.0";
        data.User().gamesAmount.total = 20;
        // No pause between ads, so that tests can ask again at once. The test of the pause sets
        // "b".
        data.RemoteConfig().InterstitialIntervalFlow = "a";
    }

    void See(const Ad& ad) { seen += ad.format == Ad::Format::Interstitial; }
    // How many she has seen when she comes to the next one.
    int GoOn(InterstitialSourceType source = InterstitialSourceType::PlayAgain) {
        // Both counts begin anew with each call, so they tell of this change of screen alone.
        seen = timesGoneOn = 0;
        service->DecideAndShowInterstitial(source, {this, [this] { ++timesGoneOn; }});
        Wait(0.5);
        return seen;
    }
    template<class Notice>
    void Press(std::string_view button) {
        // A failed ASSERT leaves only this function, not the test that called it.
        const Ref<Notice> notice = Scenes::Find<Notice>();
        ASSERT_TRUE(notice);
        // She may not go on while the notice stands; after the click she does, once.
        EXPECT_EQ(timesGoneOn, 0);
        notice->Object()
            .Find(std::string("card/buttons/") + std::string(button))
            ->template Get<Button>()
            ->Click();
        Wait(1);
        EXPECT_EQ(timesGoneOn, 1);
    }
};

}

TEST_F(InterstitialTest, come_at_each_so_many_screens) {
    using enum InterstitialSourceType;
    struct Case {
        InterstitialSourceType source;
        int ads;
    };
    // MatchRobot, LeaveMatch and PlayAgain add up to three, so the ad comes with PlayAgain; later
    // MatchRobot, PlayAgain and PlayAgainRobot do the same. MatchPlayerFromMainMenu has a count of
    // its own and brings an ad the second time, and MiniGames every time.
    const Case cases[] = {
        {MatchRobot, 0}, {LeaveMatch, 0}, {MatchPlayerFromMainMenu, 0}, {PlayAgain, 1}, {MiniGames, 1},
        {MiniGames, 1},  {MatchRobot, 0}, {MatchPlayerFromMainMenu, 1}, {PlayAgain, 0}, {PlayAgainRobot, 1},
    };
    data.RemoteConfig().AdFrequencyMatches = 3;
    data.RemoteConfig().AdFrequencyMatchesFromMainMenu = 2;
    data.RemoteConfig().AdFrequencyMiniGames = 1;
    for (int number = 0; const Case& at : cases) {
        EXPECT_EQ(GoOn(at.source), at.ads) << number++;
        // With an ad or without one, she goes on exactly once.
        EXPECT_EQ(timesGoneOn, 1);
    }
    // Zero means no ads at all here, not one each time.
    data.RemoteConfig().AdFrequencyMiniGames = 0;
    EXPECT_EQ(GoOn(MiniGames), 0);
}

TEST_F(InterstitialTest, are_not_for_everybody) {
    struct Case {
        const char* who;
        void (*become)(UserData& user);
    };
    const Case cases[] = {
        {"who has paid for it", [](UserData& user) { user.noAds = true; }},
        {"who has not played yet", [](UserData& user) { user.gamesAmount.total = 0; }},
        {"who is cut off", [](UserData&) { MainManager::I->SetLostConnectionMain(true); }},
    };
    for (const Case& at : cases) {
        // Undoes what the case before has changed.
        MainManager::I->SetLostConnectionMain(false);
        data.User().noAds = false;
        data.User().gamesAmount.total = 20;
        // Shows that an ad would come, so that the 0 below is owed to the change alone.
        EXPECT_EQ(GoOn(), 1);
        at.become(data.User());
        EXPECT_EQ(GoOn(), 0) << at.who;
        EXPECT_EQ(timesGoneOn, 1);
    }
}

TEST_F(InterstitialTest, new_players_are_told_before_the_first_one_and_after_the_second) {
    data.RemoteConfig().FirstTenMatchesFlow = "b";
    // With eight games there is neither an ad nor a notice, and she goes straight on.
    data.User().gamesAmount.total = 8;
    EXPECT_EQ(GoOn(), 0);
    EXPECT_EQ(timesGoneOn, 1);

    data.User().gamesAmount.total = 9;
    // With nine the notice comes first, so no ad has been seen yet.
    EXPECT_EQ(GoOn(), 0);
    // Another ad fails to load while the notice is open. The one promised by the notice has to
    // show all the same.
    Advertising().loadError.code = AdError::nothingToShow;
    Advertising().Load(Ad::Format::Interstitial, "other"); // while she reads
    Wait(0.1);
    Advertising().loadError = {};
    Press<BeforeFirstInterstitialView>("close");
    EXPECT_EQ(seen, 1);

    data.User().gamesAmount.total = 10;
    // Now the ad comes first and the notice after it.
    EXPECT_EQ(GoOn(), 1);
    Press<AfterSecondInterstitialView>("close");

    // From the third one on there are no more notices.
    EXPECT_EQ(GoOn(), 1);
    EXPECT_EQ(timesGoneOn, 1);
}

TEST_F(InterstitialTest, leave_a_pause_after_each) {
    data.RemoteConfig().InterstitialIntervalFlow = "b";
    EXPECT_EQ(GoOn(), 1);
    Wait(50);
    // Some 50 seconds after the ad it is too early; about 61 seconds after it, below, the next one
    // may come.
    EXPECT_EQ(GoOn(), 0);
    EXPECT_EQ(timesGoneOn, 1);
    Wait(10);
    EXPECT_EQ(GoOn(), 1);
}

TEST_F(InterstitialTest, after_the_third_comes_an_offer) {
    const Own<LastingOffer> offer = Make<LastingOffer>();
    // The manager holds a plain pointer while the test owns the offer.
    OfferManager::I->offerProcessors = {offer.get()};
    offer->Init();
    offer->Subscribe();
    data.Player().OnUpdated.Raise(data.Player());
    OfferManager::I->OnRemoteConfigFetchedHandler();
    for (int ad = 1; ad <= 4; ++ad) {
        EXPECT_EQ(GoOn(), 1);
        // After the third ad the offer holds her back until it is closed. After the fourth,
        // closing the same offer again must not send her on a second time.
        EXPECT_EQ(timesGoneOn, ad != 3) << ad;
        offer->close();
        EXPECT_EQ(timesGoneOn, 1);
    }
    OfferManager::I->offerProcessors.clear(); // which outlives this one
}

TEST_F(InterstitialTest, those_at_the_start_of_a_match_are_told_at_ten_and_at_twenty) {
    // Counts events by name. The record is emptied at the end of each pass, so it covers one ad
    // only.
    const auto told = [](std::string_view name) {
        const auto& product = static_cast<DesktopAnalytics&>(*Services::Get<IAnalytics>());
        return std::ranges::count(product.events, name, &DesktopAnalytics::Counted::name);
    };
    const std::string ten = "viewed_special_ads_ten_times", twenty = "viewed_special_ads_twenty_times";
    for (int ad = 1; ad <= 21; ++ad) {
        GoOn(InterstitialSourceType::LeaveMatch); // which does not count
        GoOn();
        // True compares as 1: told once at the tenth and at no other, and likewise at the
        // twentieth.
        EXPECT_EQ(told(ten), ad == 10) << ad;
        EXPECT_EQ(told(twenty), ad == 20) << ad;
        static_cast<DesktopAnalytics&>(*Services::Get<IAnalytics>()).events.clear();
    }
}

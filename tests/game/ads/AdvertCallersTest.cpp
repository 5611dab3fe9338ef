/*
 * Checks what becomes of the player at each place that asks for an ad: the refund, the chips after
 * a match, the next match and the next round. A test sets up her data, shows the results, presses
 * a button, lets time pass and then looks at the requests the test server has recorded or at the
 * matches that began. TryAdvertEnds repeats the asking and the checking for each way an ad can
 * end, so the asking part has to build its state anew every time. Times and Claims both empty the
 * server's record, so what one has read the other no longer finds.
 */
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "game/data/player/TutorialData.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/minigames/side/BeforeMatchmakingSpinwheelView.h"
#include "game/results/VictoryRewardButton.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/results/ResultsWindow.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Ana asks for ads at the table and at a match's results.
struct AdvertCallersTest : ResultsWindow {
    // Twenty games put her past the rules for new players. Flow "a" leaves out the small wheel,
    // which tests that want it bring back with "b"; interval flow "a" lets ads follow each other
    // without a pause.
    AdvertCallersTest() {
        data.User().gamesAmount.total = 20;
        data.RemoteConfig().BeforeMatchFlow = "a";
        data.RemoteConfig().InterstitialIntervalFlow = "a";
        data.Tutorial().Tutorial.Set(TutorialType::FirstEnterMainMenu, true);
    }

    int matches = 0; // that have begun
    // Hears of states only after a test has added it to OnStateChanged. Tests set the count to 0
    // after ShowResults, so that only the next match is counted.
    void CountMatch(GameState state) { matches += state == GameState::Game; }

    // After the results; the small wheel comes before it.
    Ref<BeforeMatchmakingSpinwheelView> AskForNextMatch() {
        // The result is null if no wheel has come within two seconds, which some tests expect.
        window->Find("buttons/again")->Get<Button>()->Click();
        Wait(2);
        return Scenes::Find<BeforeMatchmakingSpinwheelView>();
    }

    // Turned round, because the manager is told whether the line is lost.
    void SetLine(bool isThere) { MainManager::I->SetLostConnectionMain(!isThere); }
    // What she has asked the server for since the last time, and how often.
    int Times(std::string_view request) {
        int times = 0;
        // The exchange leaves the record empty, so a second call counts only what came after the
        // first.
        for (const Json& asked : std::exchange(server.requests, {})) times += asked["msg"].Text() == request;
        return times;
    }
    std::vector<std::string> Claims() {
        std::vector<std::string> claims;
        for (const Json& asked : std::exchange(server.requests, {})) {
            // Amounts are kept as printed text, in the order they were asked for, so tests compare
            // with "250" and not 250.
            if (asked["msg"].Text() == "winThing") claims.push_back(asked["amount"].Print());
        }
        return claims;
    }
    void Press(const std::string& button) {
        server.requests.clear();
        // Pressed twice in a row, as by an impatient player: one ad and one claim have to come of
        // it.
        Part(button).Get<Button>()->Click();
        Part(button).Get<Button>()->Click();
    }
    // Where nothing is staked, it may cost a whole video. Otherwise she can try again.
    void ExpectNextMatch(int wager) {
        TryAdvertEnds([&](bool isThere) { SetLine(isThere); },
                      [&] {
                          ShowResults({});
                          Level::I->VictoryScreen = window;
                          // The search window may still be open from the ad end before this one.
                          DialogManager::Instance->matchmakingWindowA->HideWindow();
                          // Enough for the highest stake used here, 500.
                          data.User().dominoChipsAmount = 1000;
                          Set(data.Room().wager, wager);
                          server.requests.clear();
                          window->Find("buttons/again")->Get<Button>()->Click();
                      },
                      [&](const AdvertEnd& end) {
                          // With a stake of 500 an ad closed early still leads on; with 0 it does
                          // not. A lost line stops both, even though that ad counts as watched.
                          const bool goesOn = !end.isLineLost && (end.isWatched || wager > 0);
                          // The bool compares as 1 or 0, so asking twice for a room fails as well.
                          EXPECT_EQ(Times("chooseRoom"), goesOn);
                          if (!goesOn)
                              EXPECT_TRUE(window->Find("buttons/again")->Get<Button>()->isInteractable);
                      });
    }
};

}

TEST_F(AdvertCallersTest, a_part_of_the_stake_comes_back_for_a_whole_video) {
    TryAdvertEnds([&](bool isThere) { SetLine(isThere); },
                  [&] {
                      ShowResults({});
                      Press("refund/refundButton");
                  },
                  [&](const AdvertEnd& end) {
                      // The end "line lost" counts as watched too, so the claim is due there as
                      // well, and still only once.
                      if (end.isWatched) {
                          EXPECT_THAT(Claims(), ElementsAre("250"));
                      } else {
                          EXPECT_THAT(Claims(), IsEmpty());
                      }
                      // The offer goes away however the ad ended, so it cannot be asked for again.
                      EXPECT_EQ(Part("refund").Get<GroupOpacity>()->opacity, 0);
                  });
}

TEST_F(AdvertCallersTest, chips_after_a_match_come_for_a_whole_video) {
    TryAdvertEnds(
        [&](bool isThere) { SetLine(isThere); },
        [&] {
            ShowResults({});
            server.requests.clear();
            Scenes::Find<VictoryRewardButton>()->Object().Get<Button>()->Click();
            // The ad has been asked for by now, and nothing else in the window may lead away from
            // it.
            Wait(0.3);
            for (const char* other : {"buttons/again", "buttons/menu", "players/refund/refundButton"})
                EXPECT_FALSE(window->Find(other)->Get<Button>()->Reacts()) << other;
        },
        [&](const AdvertEnd& end) {
            if (end.isWatched) {
                // Two separate claims, in this order; the second comes only with a whole video.
                EXPECT_THAT(Claims(), ElementsAre("200", "1000"));
                EXPECT_FALSE(Scenes::Find<VictoryRewardButton>());
            } else {
                EXPECT_THAT(Claims(), IsEmpty());
                // Unlike the refund, this button can be used again after an ad that did not pay.
                EXPECT_TRUE(Scenes::Find<VictoryRewardButton>()->Object().Get<Button>()->Reacts());
            }
        });
}

TEST_F(AdvertCallersTest, the_next_match_comes_after_an_ad) {
    // With a stake, four of the five ends lead to a room; only the lost line does not.
    ExpectNextMatch(500);
}

TEST_F(AdvertCallersTest, the_next_match_needs_no_ad_after_a_prize_of_the_small_wheel) {
    data.RemoteConfig().BeforeMatchFlow = "b";
    data.User().dominoChipsAmount = 1000;
    ShowResults({});
    Level::I->VictoryScreen = window;
    server.requests.clear();
    const Ref<BeforeMatchmakingSpinwheelView> wheel = AskForNextMatch();
    ASSERT_TRUE(wheel);
    wheel->Object().Find("game/tap")->Get<Button>()->Click();
    // Long enough for the wheel to stop and its prize to be claimed, but the room is not asked for
    // yet.
    Wait(10);
    EXPECT_EQ(Times("winThing"), 1);
    Wait(5);
    // The count of winThing emptied the record, so this one finds the room only if it was asked
    // for in the last five seconds, after the prize.
    EXPECT_EQ(Times("chooseRoom"), 1);
}

TEST_F(AdvertCallersTest, the_next_match_against_a_bot_comes_once_after_the_small_wheel) {
    data.RemoteConfig().BeforeMatchFlow = "b";
    MainManager::I->OnStateChanged.Add(this, &AdvertCallersTest::CountMatch);
    ShowResults({.isAgainstRobot = true});
    Level::I->VictoryScreen = window;
    matches = 0;
    const Ref<BeforeMatchmakingSpinwheelView> wheel = AskForNextMatch();
    ASSERT_TRUE(wheel);
    wheel->Object().Find("game/tap")->Get<Button>()->Click();
    Wait(10);
    // The match has to wait for the wheel. Ten seconds later it has begun, and not a second time
    // by another way.
    EXPECT_EQ(matches, 0);
    Wait(10);
    EXPECT_EQ(matches, 1);
}

TEST_F(AdvertCallersTest, the_small_wheel_comes_before_each_third_rematch_with_a_bot) {
    data.RemoteConfig().BeforeMatchFlow = "b";
    std::string seen;
    for (int i = 0; i < 7; ++i) {
        ShowResults({.isAgainstRobot = true});
        Level::I->VictoryScreen = window;
        const Ref<BeforeMatchmakingSpinwheelView> wheel = AskForNextMatch();
        seen += wheel ? "wheel " : "- ";
        // Closed without a turn, which still counts as shown: the next two rematches come without
        // it.
        if (wheel) wheel->Object().Find("corner/close")->Get<Button>()->Click();
        Wait(10);
    }
    // Rematches 1, 4 and 7 of the seven.
    EXPECT_EQ(seen, "wheel - - wheel - - wheel ");
}

// While it turns, and during the video.
TEST_F(AdvertCallersTest, no_match_begins_under_the_small_wheel_when_the_line_is_lost) {
    data.RemoteConfig().BeforeMatchFlow = "b";
    data.RemoteConfig().BeforeMatchFlowFrequency = -1; // always
    // Keeps the video up long enough for the line to be lost during it.
    static_cast<DesktopAdvertising&>(*Services::Get<IAdvertising>()).secondsOnScreen = 3;
    MainManager::I->OnStateChanged.Add(this, &AdvertCallersTest::CountMatch);
    for (const bool isInVideo : {false, true}) {
        SCOPED_TRACE(isInVideo);
        ShowResults({.isAgainstRobot = true});
        Level::I->VictoryScreen = window;
        matches = 0;
        const Ref<BeforeMatchmakingSpinwheelView> wheel = AskForNextMatch();
        ASSERT_TRUE(wheel);
        wheel->Object().Find("game/tap")->Get<Button>()->Click();
        // In the first pass the wheel is still turning after this second; in the second pass the
        // loop below waits until the video shows.
        Wait(1);
        while (isInVideo && !Scenes::Find<VideoCard>()) Wait(0.1);
        SetLine(false);
        // Stops as soon as a match begins, so that the checks see the screen at that moment:
        // neither video nor wheel may still cover it.
        for (double time = 0; time < 20 && matches == 0; time += 0.1) Wait(0.1);
        EXPECT_EQ(matches, 1);
        EXPECT_FALSE(Scenes::Find<VideoCard>());
        // The wheel may be destroyed or only hidden; both will do.
        EXPECT_FALSE(wheel && wheel->IsShown());
        SetLine(true);
        Wait(1);
    }
}

TEST_F(AdvertCallersTest, the_next_match_in_a_free_room_comes_for_a_whole_video) {
    data.RemoteConfig().IsRewardedAdToStart = true;
    // Without a stake the video is the price, so of the five ends only "paid" leads to a room.
    ExpectNextMatch(0);
}

TEST_F(AdvertCallersTest, the_next_match_against_a_bot_comes_after_an_ad_and_needs_no_line) {
    MainManager::I->OnStateChanged.Add(this, &AdvertCallersTest::CountMatch);
    TryAdvertEnds([&](bool isThere) { SetLine(isThere); },
                  [&] {
                      ShowResults({.isAgainstRobot = true});
                      Level::I->VictoryScreen = window;
                      matches = 0;
                      window->Find("buttons/again")->Get<Button>()->Click();
                  },
                  [&](const AdvertEnd&) { EXPECT_EQ(matches, 1); });
}

TEST_F(AdvertCallersTest, the_next_round_against_bots_comes_after_an_ad) {
    ComeToTable();
    // A table for two whose other player is a robot, which makes this a match against bots.
    data.Match().players.resize(2);
    data.Match().players[1].isRobot = true;
    TryAdvertEnds([&](bool isThere) { SetLine(isThere); },
                  [&] {
                      table.requests.clear();
                      // Asks the service directly, as no window is involved between rounds.
                      Services::Get<IInterstitialService>()->TryToShowInterstitialBetweenRounds();
                  },
                  [&](const AdvertEnd&) {
                      std::vector<std::string> requests = table.TakeNames();
                      std::erase(requests, "pi"); // which keeps the line alive
                      // The order matters: the game plays on first, then the match is continued,
                      // each once for every end of the ad.
                      EXPECT_THAT(requests, ElementsAre("play", "continueMatch"));
                      EXPECT_FALSE(network.needOfflineRoundAwait);
                  });
}

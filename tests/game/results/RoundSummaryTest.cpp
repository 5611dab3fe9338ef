/*
 * Plays the bonus game in the summary between two rounds: a pointer is stopped, an ad is watched
 * and points are added. The fixture opens the summary in its constructor, with wonBonus as the
 * result that the window completes when it goes. Tests then stop the pointer, let the time run out
 * or raise a network event, and compare the shown points, wonBonus and the bonus kept by the
 * network.
 */
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/core/WindowServices.h"
#include "game/results/rounds/InterRoundSpinGame.h"
#include "game/results/rounds/RoundSummaryView.h"
#include "game/table/MatchData.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/ads/AdvertEnds.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/table/SetMatch.h"

namespace {

struct RoundSummaryTest : OnlinePlayer {
    RoundSummaryTest() {
        AddAllClasses();
        Screen::SetSize({1920, 1080});
        Services::Add<LocalizationService>(Make<LocalizationService>(&data, &network));
        Template::Load("SharedObjects")->Create();
        Wait(0.5);
        AddWindowServices(network, data);
        Set(data.Match().IsNetworkGame, true);
        Open();
    }

    void Open() {
        // A new result for a new window; the old one may be completed already and would make
        // IsDone true too early.
        wonBonus = {};
        Services::Get<WindowService>()->ShowRoundResultView(
            {.Players = {{.username = "Ana", .roundValue = 25, .totalValue = 70},
                         {.username = "Rui", .roundValue = 5, .totalValue = 60}},
             .HaveBonus = true,
             .RoundWon = true,
             .PointsToWinAmount = 100,
             .RoundNumber = 2,
             .WaitingTime = 3},
            wonBonus);
        Wait(0.5);
    }

    // Needs an open summary, as the view is used without a check.
    static SceneObject& Window() { return Scenes::Find<RoundSummaryView>()->Object(); }
    // Joins the gain of the round and the total, so "+25 70" stands for 25 points won and 70 in
    // all.
    static std::string OwnPoints() {
        const SceneObject& plate = *Window().Find("window/row/left/RoundSummarySeat/plate");
        return plate.Find("gain")->Get<Text>()->text + " " + plate.Find("total")->Get<Text>()->text;
    }
    // Closes the summary with its button. Only then is wonBonus sure to be done, so its value is
    // read after this.
    void GoOn() {
        Window().Find("window/buttons/next")->Get<Button>()->Click();
        Wait(0.5);
        EXPECT_FALSE(Scenes::Find<RoundSummaryView>());
        EXPECT_TRUE(wonBonus.IsDone());
    }

    AsyncResult<bool> wonBonus;
};

}

TEST_F(RoundSummaryTest, who_stops_the_pointer_in_time_gets_its_points_for_an_ad) {
    const Ref<InterRoundSpinGame> game = Scenes::Find<InterRoundSpinGame>();
    // Puts the pointer at a known place, which is worth 10 points, so the result doesn't hang on
    // when the click comes.
    game->angle = 0;
    Window().Find("window/buttons/bonus")->Get<Button>()->Click();
    // The click alone adds nothing; the points wait for the end of the ad.
    EXPECT_EQ(OwnPoints(), "+25 70");
    Wait(6);
    // The 10 points go to both numbers: 25 + 10 = 35 and 70 + 10 = 80.
    EXPECT_EQ(OwnPoints(), "+35 80");
    GoOn();
    EXPECT_TRUE(wonBonus.Value());
    EXPECT_EQ(network.roundBonus, 10);
}

TEST_F(RoundSummaryTest, points_come_for_a_whole_ad_only) {
    TryAdvertEnds([](bool isThere) { MainManager::I->SetLostConnectionMain(!isThere); },
                  [&] {
                      // The check below ends with GoOn, which closes the summary, so a further
                      // attempt needs a new one.
                      if (!Scenes::Find<RoundSummaryView>()) Open();
                      Scenes::Find<InterRoundSpinGame>()->angle = 0;
                      Window().Find("window/buttons/bonus")->Get<Button>()->Click();
                  },
                  [&](const AdvertEnd& end) {
                      EXPECT_EQ(OwnPoints(), end.isWatched ? "+35 80" : "+25 70");
                      GoOn();
                      EXPECT_EQ(wonBonus.Value(), end.isWatched);
                  });
}

TEST_F(RoundSummaryTest, who_is_too_late_goes_on_without_them) {
    // Longer than the WaitingTime of 3 seconds, so the chance for the bonus has passed.
    Wait(5);
    EXPECT_EQ(OwnPoints(), "+25 70");
    GoOn();
    EXPECT_FALSE(wonBonus.Value());
    EXPECT_EQ(network.roundBonus, 0);
}

TEST_F(RoundSummaryTest, it_goes_when_its_match_ends_or_goes_on) {
    for (const std::function<void()>& tell : std::initializer_list<std::function<void()>>{
             [&] { network.OnGameOver.Raise(); }, [&] { network.OnRoundStart.Raise(); },
             [&] { network.OnAwaitedTableInfo.Raise(2); }, // which was lost with the line
         }) {
        // The first event meets the summary from the constructor; the following ones need a new
        // one, as the event before has closed it.
        if (!Scenes::Find<RoundSummaryView>()) Open();
        tell();
        Wait(0.5);
        EXPECT_FALSE(Scenes::Find<RoundSummaryView>());
        // Whoever awaits the result must get an answer, false, even though no button was pressed.
        EXPECT_TRUE(wonBonus.IsDone() && !wonBonus.Value());
        EXPECT_FALSE(network.roundBonus);
    }
}

/*
 * Checks what the results window offers, shows and sends after a match. Tests set the remote
 * config and player data that matter to them, let ShowResults build the window from these, and
 * then read its texts, click its buttons or look at what the server received. Time is moved on
 * with Wait, since videos, flying chips and late server answers take effect only after a while. A
 * test that shows results twice keeps its data between them.
 */
#include "tests/game/results/ResultsWindow.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/daily/EarnedLiveOpsView.h"
#include "game/data/LiveOpsData.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/player/PlayerData.h"
#include "game/rewards/FlyingCurrencyView.h"
#include "game/ui/windows/WindowService.h"
#include "tests/game/ui/TextMistakes.h"

using ResultsWindowTest = ResultsWindow;

TEST_F(ResultsWindowTest, offer_a_part_of_the_stake_or_a_card_to_scratch_where_there_is_something_to_give) {
    // Pairs an ending with the panel it must show. A plain loss shows the refund, and flow "b"
    // doesn't change that; for a win flow "b" brings the scratcher, except against a robot.
    const std::pair<Ending, std::string> cases[] = {
        {{}, "refund"},
        {{.isDrawOnServer = true}, "refund"},
        {{.scratcherFlow = "b"}, "refund"},
        {{.room = SceneType::ZozudoRuvizi}, ""},
        {{.room = SceneType::NightClub}, ""}, // which has no refund
        {{.isAgainstRobot = true}, ""},
        {{.isCutOff = true}, ""},
        {{.hasWon = true}, ""},
        {{.hasWon = true, .scratcherFlow = "b"}, "scratcher"},
        {{.hasWon = true, .room = SceneType::ZozudoRuvizi, .scratcherFlow = "b"}, "scratcher"},
        {{.hasWon = true, .isAgainstRobot = true, .scratcherFlow = "b"}, ""},
    };
    for (int number = 0; const auto& [ending, panel] : cases) {
        // Names the failing case by its place in the table, counted from 0.
        SCOPED_TRACE(number++);
        ShowResults(ending);
        EXPECT_EQ(ShownPanel(), panel);
    }
}

// Also when the player leaves the results as soon as he has watched it.
TEST_F(ResultsWindowTest, a_video_brings_back_the_part_that_was_promised_once) {
    ShowResults({});
    EXPECT_EQ(Part("refund/stake/lost").Get<Text>()->text, "500");
    EXPECT_EQ(Part("refund/part/back").Get<Text>()->text, "250");
    server.TakeNames();
    Button& button = *Part("refund/refundButton").Get<Button>();
    button.Click();
    // The second click comes while the first is being dealt with and must not lead to a second
    // claim.
    button.Click();
    Wait(0.5);
    // Half a second after the click the window is gone, long before the 5 seconds are over; the
    // claim must not depend on it.
    window->DestroyNow();
    Wait(5);
    std::vector<int> claims;
    for (const Json& request : server.requests) {
        if (request["reason"].Text() == "matchResultRefund")
            claims.push_back(static_cast<int>(request["amount"].Whole()));
    }
    // Comparing the whole list checks the amount and that there was exactly one claim.
    EXPECT_EQ(claims, std::vector{250});
}

TEST_F(ResultsWindowTest, have_the_balance_to_which_chips_fly) {
    ShowResults({});
    Services::Get<WindowService>()->ShowFlyingCurrencyView({.type = StoreBuyableItem::DominoChips});
    Wait(0.95); // of a second
    const auto placeOf = [](const SceneObject& shown) {
        // Both places are turned into screen points, as the chips and the balance may lie on
        // different canvases.
        return Canvas::Of(shown)->ToScreen(shown.WorldPosition());
    };
    const SceneObject& chips = *Scenes::Find<FlyingCurrencyView>()->Object().Find("container");
    // Rui won and stands first in the list given to Setup, so Ana, the loser, is looked for on the
    // right.
    const SceneObject& balance = *Part("right").Children().back()->Find("seat/plate/purse/balance");
    EXPECT_LT(glm::distance(placeOf(chips), placeOf(balance)), 50);
}

TEST_F(ResultsWindowTest, tell_the_player_how_much_experience_he_has_earned) {
    data.RemoteConfig().LevelUnlockThemesFlow = "b";
    data.Player().SetLevel(11);
    data.Player().SetXpAmount(8'775);
    // Has to come before the new amount is set: the gain is counted from the 8,775 kept here.
    PW1916_XpEarnedCondition(data.Player()).SetXpBefore();
    ShowResults({.hasWon = true});
    // Having won, Ana is first in the list and sits on the left.
    const Ref<SceneObject> xp = Part("left").Children().back()->Find("seat/plate/purse/xp");
    EXPECT_FALSE(xp->IsActive());
    data.Player().SetXpAmount(8'895); // as the server tells a moment later
    data.Player().OnUpdated.Raise(data.Player());
    Wait(2);
    EXPECT_TRUE(xp->IsActive());
    // 8,895 less the 8,775 from before the match makes 120.
    EXPECT_EQ(xp->Get<Text>()->text, "+120 XP");
    // 145 points into the level means that it began at 8,895 - 145 = 8,750.
    EXPECT_EQ(Part("ways/level/count").Get<Text>()->text, "145 / 1,700");
}

// The match has gone over midnight.
TEST_F(ResultsWindowTest, tell_what_the_days_bonus_has_added_once_and_of_which_day) {
    using namespace std::chrono_literals;
    data.Player().SetLevel(3);
    data.LiveOps().SetValues(0h, 20h, LiveOpsData::Type::XP);
    PW2118_HasCollectedCondition().CollectMain(360, LiveOpsData::Type::MatchWin);
    ShowResults({});
    const Ref<EarnedLiveOpsView> earned = Scenes::Find<EarnedLiveOpsView>();
    ASSERT_TRUE(earned);
    EXPECT_EQ(earned->Object().Find("card/second")->Get<Text>()->text, "+360 chips");
    // The first view has to be gone, or the search after the second results would find it again.
    earned->Close();
    Wait(1);
    ShowResults({});
    EXPECT_FALSE(Scenes::Find<EarnedLiveOpsView>());
}

TEST_F(ResultsWindowTest, come_without_the_missions_when_their_answer_is_lost) {
    // Fills the match with its players, which ShowVictory is given below.
    ShowResults({});
    data.RemoteConfig().DailyMissionsFlow = "b";
    server.replies["dailyMissions"] = {};
    // Forgets any earlier screen, so that the checks below speak of the one now asked for.
    Level::I->VictoryScreen = nullptr;
    Level::I->DynamicElementScript->ShowVictory(data.Match().players);
    Wait(10);
    EXPECT_FALSE(Level::I->VictoryScreen);
    // The screen is still held back after 10 seconds but has to be there after 18, without the
    // missions.
    Wait(8);
    EXPECT_TRUE(Level::I->VictoryScreen);
}

TEST_F(ResultsWindowTest, can_be_read_in_every_language) {
    const Ending endings[] = {
        {}, {.hasWon = true, .scratcherFlow = "b"}, {.isAgainstRobot = true}, {.isOfFour = true}};
    for (const char* language : {"en-US", "pt-BR", "es-ES", "es-MX"}) {
        data.Settings().General.SetLanguage(language);
        for (const glm::ivec2 size : {glm::ivec2(1440, 1080), glm::ivec2(2400, 1080)}) {
            // Language and size are set before ShowResults, which builds a new window, so its
            // texts are laid out for both. With 4 languages, 2 sizes and 4 endings, 32 windows are
            // read.
            Screen::SetSize(size);
            for (const Ending& ending : endings) {
                ShowResults(ending);
                EXPECT_EQ(TextMistakes(*window), "") << language << " at " << size.x;
            }
        }
    }
}

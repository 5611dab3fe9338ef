/*
 * Lets the dial of the bonus game stop at chosen angles and checks what it brings. StartGame runs
 * as a routine and hands its points over through an AsyncResult, which the tests read one frame
 * after FinishGame. The points are also kept in the match's data, where KeptPoints finds them.
 */
#include "game/results/rounds/InterRoundSpinGame.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Template.h"
#include "game/core/AllClasses.h"
#include "game/data/DataService.h"
#include "game/data/conditions/PW2591.h"
#include "game/services/Services.h"
#include "tests/DataFolder.h"

#include <gtest/gtest.h>

namespace {

struct InterRoundSpinGameTest : testing::Test {
    DataFolder folder;
    IDataService& data = Services::Add<IDataService>(Make<DataService>());

    InterRoundSpinGameTest() { AddAllClasses(); }
    // Runs before the members go, so the services are cleared while the folder is still there.
    ~InterRoundSpinGameTest() override { Services::Clear(); }

    static InterRoundSpinGame& NewGame() {
        return *Template::Load("results/BonusDial")->Create().Get<InterRoundSpinGame>();
    }
    int KeptPoints() { return PW2591_ShowRoundSummaryCondition(data.Match()).RewardValue(); }
};

}

TEST_F(InterRoundSpinGameTest, the_pointer_brings_what_it_rests_on) {
    struct Case {
        float angle;
        int points;
        const char* label;
    };
    // The zones mirror each other: 10 points up to 3.8 on either side of the middle, 5 from 3.9 to
    // 18.8, none from 18.9 on.
    for (const Case& c :
         {Case{20, 0, "txt0"}, Case{18.9f, 0, "txt0"}, Case{18.8f, 5, "txt1"}, Case{3.9f, 5, "txt1"},
          Case{3.8f, 10, "txt2"}, Case{0, 10, "txt2"}, Case{-3.8f, 10, "txt2"}, Case{-3.9f, 5, "txt3"},
          Case{-18.8f, 5, "txt3"}, Case{-18.9f, 0, "txt4"}, Case{-20, 0, "txt4"}}) {
        SCOPED_TRACE(c.angle);
        InterRoundSpinGame& game = NewGame();
        // No frame runs between StartGame and FinishGame, so the pointer has no time to swing away
        // from this angle.
        game.angle = c.angle;
        const AsyncResult<int> points;
        Routines::StartFree(game.StartGame(points));
        game.FinishGame();
        Frames::Run(0.02);
        ASSERT_TRUE(points.IsDone());
        EXPECT_EQ(points.Value(), c.points);
        EXPECT_EQ(KeptPoints(), c.points);
        EXPECT_EQ(game.Object().Find("field")->Children().back()->name, c.label) << "it is shown off";
    }
}

TEST_F(InterRoundSpinGameTest, who_is_too_late_wins_nothing) {
    InterRoundSpinGame& game = NewGame();
    const AsyncResult<int> points;
    Routines::StartFree(game.StartGame(points));
    for (int i = 0; i < 30; ++i) Frames::Run(0.02);
    EXPECT_GT(game.angle, -20) << "it swings";
    // Points are put there first, so the 0 at the end shows that they are cleared when the game is
    // called off.
    PW2591_ShowRoundSummaryCondition(data.Match()).SetRewardValue(10);
    points.Cancel();
    game.FinishGame();
    Frames::Run(0.02);
    EXPECT_TRUE(points.IsCancelled());
    EXPECT_EQ(KeptPoints(), 0);
}

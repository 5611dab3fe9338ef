/*
 * Spins a wheel of six segments and a row of lights frame by frame, and checks where they rest,
 * how often weights win and that motion asks for no memory. Show builds a view under a canvas of
 * fixed size, the fixture finds the wheel in it, and Spin drives one game to its result.
 * SetWeights has to come before Spin, since it hands the wheel its prizes.
 */
#include "engine/draw/Screen.h"
#include "engine/scene/Frames.h"
#include "engine/scene/Random.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Panel.h"
#include "game/core/AllClasses.h"
#include "game/minigames/side/RouletteFreeChips.h"
#include "game/minigames/side/RouletteWheel.h"
#include "game/minigames/wheel/Angles.h"
#include "tests/Allocations.h"

#include <algorithm>
#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

constexpr double usualFrame = 1 / 60.0;

// Stops within half a frame of the end, so rounding cannot add a frame: 0.1 seconds at 1/60 is six
// frames. A wait shorter than half a frame runs none, as 0.5 does in Spin with a frame of 4.
void Wait(double seconds, double frame = usualFrame) {
    for (double left = seconds; left > frame / 2; left -= frame) Frames::Run(frame);
}

SceneObject& Show(std::string_view view) {
    AddAllClasses();
    Screen::SetSize({1920, 1080});
    SceneObject& canvas = SceneObject::New("canvas");
    canvas.Add<Canvas>();
    return Template::Load(view)->Create(&canvas);
}

struct SmallWheelTest : testing::Test {
    // Has to stay above wheel: members are initialised in the order of their declaration, and
    // wheel is read from object.
    SceneObject& object = *Show("UI/BeforeMatchmakingSpinwheelView").Find("game/wheel");
    Ref<RouletteWheel> wheel = object.Get<RouletteWheel>();

    void SetWeights(const std::vector<float>& weights) {
        std::vector<RouletteItem::Prize> prizes;
        for (const float weight : weights) prizes.push_back({StoreBuyableItem::DominoChips, 100, weight});
        wheel->InitializeRoulette(prizes);
    }
    int Spin(double frame) {
        const AsyncResult<int> result;
        wheel->StartGame(result);
        // The limit of 2000 frames turns a wheel that never stops into a result of -1 instead of a
        // test that hangs.
        for (int i = 0; i < 2000 && result.IsPending(); ++i) Frames::Run(frame);
        Wait(0.5, frame);
        return result.IsDone() ? result.Value() : -1;
    }
    // How far the middle of a segment lies beside the pointer. A peg begins after 25 degrees.
    float Beside(int segment) const {
        const SceneObject& disc = *object.Find("disc");
        const SceneObject& shown = wheel->Segment(segment).Object();
        return ShortAngle(disc.Angles().z + shown.Angles().z);
    }
};

}

TEST_F(SmallWheelTest, rests_with_the_drawn_prize_under_the_pointer) {
    constexpr double frames[] = {1 / 120.0, usualFrame, 1 / 30.0, 1 / 3.0};
    SetWeights({0.1f, 0.2f, 0.2f, 0.2f, 0.2f, 0.1f});
    for (int seed = 0; seed < 80; ++seed) {
        Random::Seed(static_cast<std::uint64_t>(seed));
        const int segment = Spin(frames[seed % 4]);
        ASSERT_GE(segment, 0) << seed;
        EXPECT_LT(std::abs(Beside(segment)), 25.01f) << "seed " << seed << ", segment " << segment;
        EXPECT_NEAR(object.Find("arrow")->Angles().z, 0, 0.01) << seed;
    }
}

TEST_F(SmallWheelTest, draws_each_prize_as_often_as_its_weight_says) {
    struct Case {
        std::vector<float> weights;
        std::vector<int> hundredths;
    };
    // Weights are shares of 1, not relative to each other. What they leave over goes to the last
    // segment, so two of 0.25 give it 50 in 100. Once they add up to 1, later segments get
    // nothing, as with four of 0.5.
    for (const Case& at :
         {Case{{0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.5f}, {10, 10, 10, 10, 10, 50}},
          Case{{1, 0, 0, 0, 0, 0}, {100, 0, 0, 0, 0, 0}}, Case{{0, 0, 0, 0, 0, 0}, {0, 0, 0, 0, 0, 100}},
          Case{{0, 0.25f, 0, 0.25f, 0, 0}, {0, 25, 0, 25, 0, 50}},
          Case{{0.5f, 0.5f, 0.5f, 0.5f, 0, 0}, {50, 50, 0, 0, 0, 0}}}) {
        constexpr int spins = 500;
        Random::Seed(7);
        SetWeights(at.weights);
        std::vector<int> times(6);
        for (int i = 0; i < spins; ++i) ++times.at(static_cast<std::size_t>(Spin(4)));
        for (std::size_t i = 0; i < 6; ++i) {
            const int expected = at.hundredths[i];
            // A share of 0 or 100 has to match exactly; chance may move the others by 6.
            EXPECT_NEAR(times[i] * 100 / spins, expected, expected % 100 == 0 ? 0 : 6) << i;
        }
    }
}

TEST_F(SmallWheelTest, asks_for_no_memory_while_it_turns) {
    SetWeights({0.1f, 0.2f, 0.2f, 0.2f, 0.2f, 0.1f});
    Wait(0.1);
    const AsyncResult<int> result;
    wheel->StartGame(result);
    Wait(0.1);
    // Counting begins once the wheel turns, which leaves out what StartGame asks for. The 340
    // frames are about 5.7 seconds, and the result must still be pending after them, or the count
    // would include a wheel at rest.
    const Allocations turning;
    float widest = 0;
    for (int i = 0; i < 340; ++i) {
        Frames::Run(usualFrame);
        widest = std::max(widest, object.Find("arrow")->Angles().z);
    }
    EXPECT_EQ(turning.SinceThen(), 0);
    EXPECT_GT(widest, 14) << "the pegs bend the pointer";
    EXPECT_TRUE(result.IsPending());
}

TEST(LightGame, runs_there_and_back_until_it_is_stopped) {
    RouletteFreeChips& game = *Show("UI/FreeChipsRouletteView").GetDown<RouletteFreeChips>();
    const std::vector<Ref<RouletteFreeChipsItem>> slots = game.Object().GetAllDown<RouletteFreeChipsItem>();
    const auto lit = [&] {
        std::string shown;
        for (const Ref<RouletteFreeChipsItem>& slot : slots) {
            if (slot->Object().Find("shade")->Get<Panel>()->color.a == 0)
                shown += std::to_string(&slot - slots.data());
        }
        return shown;
    };
    const AsyncResult<int> result;
    game.InitializeRoulette({{100}, {200}, {500}, {1000}});
    game.StartGame(result);
    std::string way;
    // Puts the samples in the middle of the 0.2 second steps, away from the moments at which the
    // light jumps.
    Frames::Run(0.1);
    for (int step = 0; step < 15; ++step) {
        way += lit();
        Frames::Run(0.2);
    }
    EXPECT_EQ(way, "012345654321012");
    EXPECT_EQ(lit(), "3");
    game.StopGame();
    Frames::Run(0.2);
    EXPECT_EQ(lit(), "3");
    EXPECT_EQ(result.Value(), 1000);

    const AsyncResult<int> beyond, cancelled;
    game.StartGame(beyond);
    Frames::Run(0.1);
    const Allocations running;
    for (int step = 0; step < 5; ++step) Frames::Run(0.2);
    EXPECT_EQ(running.SinceThen(), 0);
    game.StopGame();
    Frames::Run(0.2);
    EXPECT_EQ(lit(), "5");
    EXPECT_TRUE(beyond.IsDone());
    EXPECT_EQ(beyond.Value(), 0) << "the team has set nothing for it";

    game.StartGame(cancelled);
    cancelled.Cancel();
    Frames::Run(0.2);
    EXPECT_EQ(lit(), "");
}

/*
 * Checks tweens and sequences by running frames by hand and looking at what the scene then shows.
 * The fixture's tests start tweens, let time pass through Run, and compare scale, position or the
 * panel's fields with the value due at that moment. Frames of 0.1 seconds keep those values easy
 * to work out. The last test needs no scene and feeds numbers straight to the easing curves.
 */
#include "engine/scene/Tween.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "tests/Allocations.h"

#include <gtest/gtest.h>

namespace {

struct Panel : Component {
    float opacity = 1;
    std::string heard;
    int step = 0;

    void SetOpacity(float newOpacity) { opacity = newOpacity; }
    // Adds a dot for each call, so comparing with "." proves exactly one call.
    void Hear() { heard += "."; }
    // The tween is taken by value because a coroutine keeps its parameters in its own frame, while
    // a reference could dangle before it resumes.
    Routine Waits(Tween tween) {
        co_await tween;
        step = 1;
    }
};

struct TweenTest : testing::Test {
    SceneObject& object = SceneObject::New("tile");
    Panel& panel = object.Add<Panel>();

    static void Run(int frames, double seconds = 0.1) {
        for (int i = 0; i < frames; ++i) Frames::Run(seconds);
    }
    float Scale() const { return object.Scale().x; }
};

}

TEST_F(TweenTest, ends_exactly_at_its_goal_and_calls_back_once) {
    const Tween tween = Tween::Scale(object, 3, 0.5f).With(Ease::Linear).Then(&panel, &Panel::Hear);
    Run(2);
    // After 0.2 of 0.5 seconds this is 1 + (3 - 1) * 0.4 = 1.8.
    EXPECT_NEAR(Scale(), 1.8f, 1e-4);
    EXPECT_TRUE(tween);
    Run(3);
    EXPECT_EQ(Scale(), 3);
    EXPECT_FALSE(tween);
    EXPECT_EQ(panel.heard, ".");
}

TEST_F(TweenTest, a_sequence_goes_through_its_parts_in_order) {
    // Growing fills 0 to 0.2 seconds with the move beside it, the interval lasts until 0.3, then
    // comes the call, and shrinking fills 0.3 to 0.5. So at 0.4 the scale is halfway from 2 to 0.
    Sequence()
        .Append(Tween::Scale(object, 2, 0.2f).With(Ease::Linear))
        .Join(Tween::MoveX(object, 10, 0.1f))
        .Interval(0.1f)
        .Call(&panel, &Panel::Hear)
        .Append(Tween::Scale(object, 0, 0.2f).With(Ease::Linear));
    Run(2);
    EXPECT_NEAR(Scale(), 2, 1e-4);
    EXPECT_EQ(object.Position().x, 10);
    EXPECT_EQ(panel.heard, "");
    Run(2);
    EXPECT_EQ(panel.heard, ".");
    EXPECT_NEAR(Scale(), 1, 1e-4);
    Run(2);
    EXPECT_EQ(Scale(), 0);
}

TEST_F(TweenTest, one_long_frame_leaves_a_sequence_where_many_short_ones_do) {
    Sequence()
        .Append(Tween::Scale(object, 5, 0.2f))
        .Append(Tween::Scale(object, 2, 0.3f))
        .Call(&panel, &Panel::Hear);
    // The whole sequence lasts 0.5 seconds, so this single frame must pass through both parts and
    // the call, and still end on the last goal.
    Run(1, 7);
    EXPECT_EQ(Scale(), 2);
    EXPECT_EQ(panel.heard, ".");
}

TEST_F(TweenTest, repeats) {
    struct Case {
        int times;
        Tween::Loop loop;
        float atHalf, atEnd;
    };
    // Going back and forth, an even number of rounds ends at the start, 1, and an odd number at
    // the goal, 2.
    for (const Case& expected :
         {Case{2, Tween::Loop::Restart, 1.5f, 2}, Case{2, Tween::Loop::BackAndForth, 1.5f, 1},
          Case{3, Tween::Loop::BackAndForth, 1.5f, 2}}) {
        for (const bool isSequence : {false, true}) {
            object.SetScale(1);
            const Tween tween = Tween::Scale(object, 2, 0.4f).With(Ease::Linear);
            (isSequence ? Sequence().Append(tween) : tween).Repeat(expected.times, expected.loop);
            Run(2);
            EXPECT_NEAR(Scale(), expected.atHalf, 1e-4);
            // Four frames make one round of 0.4 seconds. With the two already run there is time to
            // spare, so the value must also stay put after the end.
            Run(expected.times * 4);
            EXPECT_NEAR(Scale(), expected.atEnd, 1e-4);
        }
    }
}

TEST_F(TweenTest, swings_end_where_they_began) {
    Tween::PunchScale(object, glm::vec3(0.5f), 0.4f);
    Tween::ShakePosition(object, 10, 0.4f);
    // A short frame stops in the middle of the swing; the next five outlast its 0.4 seconds.
    Run(1, 0.03);
    EXPECT_NE(object.Scale(), glm::vec3(1));
    EXPECT_NE(object.Position(), glm::vec3(0));
    Run(5);
    EXPECT_EQ(object.Scale(), glm::vec3(1));
    EXPECT_EQ(object.Position(), glm::vec3(0));
}

TEST_F(TweenTest, changes_fields_and_calls_setters) {
    Tween::Field(panel, &Panel::opacity, 0, 0.1f);
    Run(3);
    EXPECT_EQ(panel.opacity, 0);
    Tween::Number(panel, &Panel::SetOpacity, 0.2f, 0.8f, 0.1f);
    // A frame without any length is enough to set the starting value, 0.2, in place of the 0 left
    // by the fade.
    Run(1, 0);
    EXPECT_FLOAT_EQ(panel.opacity, 0.2f);
    Run(2);
    EXPECT_FLOAT_EQ(panel.opacity, 0.8f);
}

TEST_F(TweenTest, counts_as_over_once_its_target_has_gone) {
    SceneObject& fading = SceneObject::New("chip");
    SceneObject& other = SceneObject::New("other chip");
    const Tween alone = Tween::Scale(fading, 0, 10).Then(&panel, &Panel::Hear);
    // Its interval of 3 seconds has no target, yet it does not keep the sequence going once the
    // chip is gone.
    const Tween together = Sequence().Append(Tween::Scale(fading, 0, 10)).Interval(3);
    const Tween half = Sequence().Append(Tween::Scale(fading, 0, 0.2f)).Join(Tween::Scale(other, 0, 0.2f));
    panel.Start(panel.Waits(alone));
    Run(2);
    EXPECT_EQ(panel.step, 0);
    fading.DestroyNow();
    Run(2);
    // The waiting routine goes on when the target vanishes, but the callback given to Then is not
    // called.
    EXPECT_EQ(panel.step, 1);
    EXPECT_EQ(panel.heard, "");
    EXPECT_FALSE(together);
    Run(1);
    EXPECT_EQ(other.Scale().x, 0);
    EXPECT_FALSE(half);
}

TEST_F(TweenTest, stops_where_it_is_or_finishes_at_once) {
    const Tween stopped = Tween::Scale(object, 2, 1).With(Ease::Linear);
    Run(5);
    stopped.Stop();
    Run(2);
    EXPECT_NEAR(Scale(), 1.5f, 1e-4);
    // Finish sets the goal and calls back before it returns, so no frame is run here.
    Tween::Scale(object, 7, 1).Then(&panel, &Panel::Hear).Finish();
    EXPECT_EQ(Scale(), 7);
    EXPECT_EQ(panel.heard, ".");
    Tween::Scale(object, 0, 0.1f);
    Tween::StopAll(object);
    Run(3);
    EXPECT_EQ(Scale(), 7);
}

TEST_F(TweenTest, real_time_goes_on_while_the_game_stands_still) {
    Clock::SetScale(0);
    Tween::Scale(object, 2, 0.1f).InRealTime();
    Tween::MoveX(object, 5, 0.1f);
    Run(3);
    EXPECT_EQ(Scale(), 2);
    EXPECT_EQ(object.Position().x, 0);
    // The clock's scale is shared, so it goes back to 1 for the tests that follow.
    Clock::SetScale(1);
}

TEST_F(TweenTest, asks_for_no_memory_while_it_runs) {
    Tween::Scale(object, 2, 0.5f).Repeat(Tween::endless, Tween::Loop::BackAndForth);
    Sequence()
        .Append(Tween::MoveX(object, 10, 0.3f))
        .Append(Tween::MoveX(object, 0, 0.3f))
        .Repeat(Tween::endless);
    Tween::Number(panel, &Panel::SetOpacity, 0, 1, 5);
    // These frames let the tweens get under way before counting starts. The 30 counted ones take 3
    // seconds, in which both endless tweens begin new rounds and the one of 5 seconds is still
    // running.
    Run(5);
    const Allocations allocations;
    Run(30);
    EXPECT_EQ(allocations.SinceThen(), 0);
}

TEST(Ease, starts_at_0_ends_at_1_and_is_steady_between) {
    // Curves are taken by number up to InOutBounce, so one declared after it would not be tested.
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
        const Ease ease = static_cast<Ease>(i);
        EXPECT_EQ(Eased(ease, 0), 0);
        EXPECT_EQ(Eased(ease, 1), 1);
        EXPECT_NEAR(Eased(ease, 0.0001f), 0, 0.002f) << i;
        EXPECT_NEAR(Eased(ease, 0.9999f), 1, 0.002f) << i;
        for (float t = 0; t < 1; t += 0.001f) {
            // A step of 0.001 may change the result by 0.03 at most, which allows steep curves but
            // no jumps.
            EXPECT_NEAR(Eased(ease, t), Eased(ease, t + 0.001f), 0.03f) << i << " at " << t;
        }
    }
}

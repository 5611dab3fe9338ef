/*
 * Runs single frames and checks the order of everything that takes part in them: functions added
 * to the frame, routines, component steps, layout and scene loading. News about focus, pause and
 * quitting is passed on to components as well. The last test draws from the random numbers with a
 * fixed seed, so its limits hold or fail the same way on every run.
 */
#include "engine/scene/Random.h"
#include "engine/scene/Steps.h"
#include "tests/engine/scene/Probe.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <numeric>

namespace {

bool areNoted = false; // else the diaries of the tests after this one would tell of its frames

void Note(const char* what) {
    if (areNoted) Probe::diary += std::string(" ") + what;
}

struct Follower : Host {
    Routine Follow() {
        co_await NextFrame();
        Note("routine");
        co_await EndOfFrame();
        Note("end");
    }
};

struct Listener : Component {
    std::string heard;
    void FocusChanged(bool hasFocus) override { heard += hasFocus ? "F" : "f"; }
    void Paused(bool isPaused) override { heard += isPaused ? "P" : "p"; }
    void Quitting() override {
        heard += "Q";
        // Takes the object away while the components are still being told, which must not keep the
        // others from hearing it.
        Object().DestroyNow();
    }
};

}

TEST(Frames, run_in_the_same_order_each_time) {
    using Place = Frames::Place;
    // The functions are added in the reverse of the order in which they are expected to run, so it
    // is the place that decides and not the time of adding.
    areNoted = true;
    Frames::Add(Place::Drawing, [] { Note("drawing"); });
    Frames::Add(Place::Layout, [] { Note("layout"); });
    Frames::Add(Place::Animators, [] { Note("animators"); });
    Frames::Add(Place::Tweens, [] { Note("tweens"); });
    Frames::Add(Place::Input, [] { Note("input"); });
    Frames::Add(Place::Outside, [] { Note("outside"); });
    Follower follower;
    follower.Start(follower.Follow());
    SceneObject& object = Build(R"(<object size="1 1"><Probe note="a"/></object>)");
    // Already marked for its end, the object still goes through all the steps of this frame and is
    // disabled and destroyed after the drawing.
    object.Destroy();
    Scenes::OnLoaded.Add([](const std::string&) { Note("loaded"); });
    WriteAsset("scenes/Next.xml", "<scene/>");
    // The scene isn't changed at once but when everything else in the frame is over, so "loaded"
    // comes last.
    Scenes::Load("Next");
    TakeDiary();
    RunFrames();
    areNoted = false;
    EXPECT_EQ(TakeDiary(),
              " outside input a.Started a.Frame routine tweens animators a.LateFrame a.Resized layout "
              "drawing end a.Disabled a.Destroyed loaded");
}

TEST(Frames, tell_components_what_happens_to_the_game) {
    Listener& first = SceneObject::New("first").Add<Listener>();
    Listener& second = SceneObject::New("second").Add<Listener>();
    RunFrames();
    SceneObject::New("new").Add<Listener>();
    Steps::TellFocus(false);
    Steps::TellPaused(true);
    Steps::TellPaused(false);
    Steps::TellFocus(true);
    Steps::TellQuitting();
    // Both listeners have destroyed themselves while quitting. They can still be read because no
    // frame has ended since, and their memory stays until then.
    EXPECT_EQ(first.heard, "fPpFQ");
    EXPECT_EQ(second.heard, "fPpFQ");
}

TEST(Random, is_the_same_for_a_seed_and_keeps_to_its_range) {
    const auto draw = [] {
        Random::Seed(7);
        std::vector<int> numbers(1000);
        for (int& number : numbers) number = Random::Range(-2, 3);
        return numbers;
    };
    const std::vector<int> numbers = draw();
    EXPECT_EQ(numbers, draw());
    EXPECT_THAT(numbers, testing::Each(testing::AllOf(testing::Ge(-2), testing::Lt(3))));
    // The upper end is left out, so there are five possible numbers, and 1000 draws should bring
    // each about 200 times.
    for (int number = -2; number < 3; ++number) {
        EXPECT_NEAR(std::count(numbers.begin(), numbers.end(), number), 200, 60);
    }
    EXPECT_EQ(Random::Range(5, 5), 5);
    // With nothing between the ends the lower one comes back, also if they are the wrong way
    // round.
    EXPECT_EQ(Random::Range(5, 2), 5);

    float sum = 0;
    for (int i = 0; i < 1000; ++i) {
        const float fraction = Random::Range(2.0f, 4.0f);
        // For fractions the upper end is allowed too, unlike for whole numbers.
        EXPECT_TRUE(fraction >= 2 && fraction <= 4);
        sum += fraction;
    }
    EXPECT_NEAR(sum / 1000, 3, 0.1);

    std::vector<int> tiles(28), shuffled;
    std::iota(tiles.begin(), tiles.end(), 0);
    shuffled = tiles;
    Random::Shuffle(shuffled);
    // Could fail by chance only if 28 tiles came out in their old order, and the seed makes the
    // outcome the same each time.
    EXPECT_NE(shuffled, tiles);
    EXPECT_THAT(shuffled, testing::UnorderedElementsAreArray(tiles));
}

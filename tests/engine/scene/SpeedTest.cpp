#include "engine/Benchmark.h"
#include "engine/scene/Clock.h"
#include "game/core/AllClasses.h"
#include "tests/Allocations.h"
#include "tests/engine/scene/Probe.h"

#include <algorithm>
#include <gtest/gtest.h>

namespace {

// The sanitizers take their time. What grows with the square of the objects is seen all the same.
#ifdef PIPWRIGHT_SANITIZED
constexpr double patience = 30;
#else
constexpr double patience = 1;
#endif

// The best of some tries, since other programs that run beside this one share its caches.
template<class Action>
double Milliseconds(int tries, Action&& action) {
    double best = 1e9;
    for (int i = 0; i < tries; ++i) {
        const double before = Benchmark::MillisecondsWorked();
        action();
        best = std::min(best, Benchmark::MillisecondsWorked() - before);
    }
    return best;
}

struct Spinner : Component {
    float angle = 0;
    void Frame() override { angle += Clock::Delta(); }
};

}

// All parts of the interface in their states: more than 200 objects.
TEST(Speed, lets_a_large_view_open_within_a_frame) {
    AddAllClasses();
    const auto open = [] { Template::Load("Sheet")->Create(); };
    EXPECT_LT(Milliseconds(1, open), 30 * patience);
    EXPECT_LT(Milliseconds(50, open), 1 * patience);
}

TEST(Speed, of_a_frame_in_which_nothing_happens_asks_for_no_memory) {
    AddAllClasses();
    Template::Load("Sheet")->Create();
    RunFrames(5);
    const Allocations allocations;
    RunFrames(10);
    EXPECT_EQ(allocations.SinceThen(), 0);
}

TEST(Speed, of_a_frame_hardly_depends_on_its_components) {
    SceneObject& top = SceneObject::New("top");
    for (int i = 0; i < 600; ++i) SceneObject::New("child", &top).Add<Spinner>();
    RunFrames(3);
    const Allocations allocations;
    EXPECT_LT(Milliseconds(50, [] { Frames::Run(0.01); }), 0.05 * patience);
    EXPECT_EQ(allocations.SinceThen(), 0);
    EXPECT_GT(top.GetDown<Spinner>()->angle, 0.4f);
}

#include "engine/scene/AsyncResult.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Host.h"

#include <gtest/gtest.h>

namespace {

struct Waiter : Host {
    int step = 0;

    Routine Steps() {
        step = 1;
        co_await NextFrame();
        step = 2;
        co_await Seconds(1);
        step = 3;
    }
    Routine AtOnce() {
        step = 9;
        co_return;
    }
    RoutineOf<int> Answer() {
        co_await NextFrame();
        co_return 42;
    }
    Routine Asks() {
        step = co_await Answer();
        step += co_await Start(Answer());
    }
};

void Frame(double seconds = 0.1) {
    Clock::Advance(seconds);
    Routines::RunTurn();
}

}

TEST(Routine, runs_at_once_to_its_first_wait) {
    Waiter waiter;
    const Handle steps = waiter.Start(waiter.Steps());
    EXPECT_EQ(waiter.step, 1);
    EXPECT_TRUE(steps);
    EXPECT_FALSE(waiter.Start(waiter.AtOnce()));
    Frame();
    EXPECT_EQ(waiter.step, 2);
    Frame(0.5);
    EXPECT_EQ(waiter.step, 2);
    Frame(0.5);
    EXPECT_EQ(waiter.step, 3);
    EXPECT_FALSE(steps);
}

TEST(Routine, gives_its_result_to_who_awaits_it) {
    Waiter waiter;
    waiter.Start(waiter.Asks());
    Frame();
    EXPECT_EQ(waiter.step, 42);
    Frame();
    EXPECT_EQ(waiter.step, 84);
    EXPECT_EQ(Routines::Count(), 0);
}

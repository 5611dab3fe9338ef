/*
 * Drives the game's clock by hand and compares what it tells with times worked out beforehand. The
 * clock is shared by the whole program, so a test that needs stepped time or a certain zone sets
 * it up first. Scaled game time, real time and UTC are checked after the same steps, then the way
 * to local time and back.
 */
#include "engine/scene/Clock.h"

#include <gtest/gtest.h>

using namespace std::chrono;
using namespace std::chrono_literals;

namespace {

constexpr Clock::Utc At(year_month_day day, Clock::Ticks time = {}) {
    return Clock::Utc(sys_days(day)) + time;
}

}

TEST(Clock, lets_game_time_stand_still_while_real_time_goes_on) {
    Clock::UseSteps();
    const Clock::Utc start = Clock::UtcNow();
    const double game = Clock::Time(), real = Clock::RealTime();
    Clock::SetScale(0);
    Clock::Advance(0.25);
    EXPECT_EQ(Clock::Delta(), 0);
    EXPECT_EQ(Clock::RealDelta(), 0.25f);
    EXPECT_EQ(Clock::Time(), game);
    EXPECT_EQ(Clock::RealTime(), real + 0.25);
    EXPECT_EQ(Clock::UtcNow(), start + 250ms);
    Clock::SetScale(2);
    Clock::Advance(0.25);
    EXPECT_EQ(Clock::Delta(), 0.5f);
    EXPECT_EQ(Clock::Time(), game + 0.5);
}

// Stepped time stands still between two advances, so readings there can differ only if the clock
// adds a tick itself. Two events noted in a row thus get distinct times in their right order.
TEST(Clock, gains_a_tick_with_every_reading) {
    for (const bool isStepped : {false, true}) {
        if (isStepped) Clock::UseSteps();
        Clock::Utc last = Clock::UtcNow();
        for (int i = 0; i < 1000; ++i) {
            const Clock::Utc now = Clock::UtcNow();
            ASSERT_GT(now, last);
            last = now;
        }
    }
}

TEST(Clock, tells_the_local_time_of_its_zone) {
    struct Case {
        const char* zone;
        Clock::Utc utc;
        minutes offset;
    };
    const Case cases[] = {
        {"UTC", At(2026y / 3 / 14), 0min},
        {"America/Sao_Paulo", At(2026y / 3 / 14), -3h},
        {"Asia/Kolkata", At(2026y / 3 / 14), 5h + 30min},
        {"America/New_York", At(2026y / 3 / 8, 6h + 59min), -5h}, // a minute before summer time
        {"America/New_York", At(2026y / 3 / 8, 7h), -4h},
    };
    // New York leaps from 01:59 to 03:00 at 07:00 UTC on that day, which is why its offset changes
    // from -5h to -4h between the last two cases. The local times used here exist exactly once, so
    // the way back is unambiguous.
    for (const Case& c : cases) {
        SCOPED_TRACE(c.zone);
        Clock::SetZone(c.zone);
        const Clock::Local local = Clock::ToLocal(c.utc);
        EXPECT_EQ(local.time_since_epoch(), c.utc.time_since_epoch() + c.offset);
        EXPECT_EQ(Clock::ToUtc(local), c.utc);
    }
}

TEST(Clock, begins_a_new_day_at_local_midnight) {
    Clock::SetZone("America/Sao_Paulo");
    // 26:59 after the start of December 31 is 02:59 UTC on January 1, which is still 23:59 on
    // December 31 in São Paulo, three hours behind.
    Clock::UseSteps(At(2026y / 12 / 31, 26h + 59min));
    const auto today = [] { return year_month_day(floor<days>(Clock::LocalNow())); };
    EXPECT_EQ(today(), 2026y / 12 / 31);
    Clock::Advance(60);
    EXPECT_EQ(today(), 2027y / 1 / 1);
}

/*
 * Sets the clock to minute 59 of each of 720 hours in a row and checks that no bot's last leaders'
 * day counts more than its totals hold.
 */
#include "server/ServerBots.h"

#include "engine/scene/Clock.h"

#include <gtest/gtest.h>

TEST(ServerBots, have_won_no_more_today_than_they_own_and_ever_did) {
    using namespace std::chrono;
    Clock::UseSteps();
    for (int hour = 0; hour < 24 * 30; ++hour) {
        Clock::SetUtc(sys_days{year{2026} / 3 / 1} + hours(hour) + minutes(59));
        for (const PlayerAccount& bot : ServerBots::All()) {
            SCOPED_TRACE(testing::Message() << bot.firstName << ", hour " << hour);
            ASSERT_LT(bot.lastLeadersDay.chipsWon, bot.chips);
            ASSERT_LE(bot.lastLeadersDay.wins, bot.wins);
            ASSERT_LE(bot.lastLeadersDay.losses, bot.losses);
        }
    }
}

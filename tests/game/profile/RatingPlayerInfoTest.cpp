/*
 * Checks how a leader's win rate is written, with the same numbers for the whole time and for the
 * day.
 */
#include "game/data/player/RatingPlayerInfo.h"

#include <gtest/gtest.h>

TEST(Leaders, have_a_win_rate_of_two_decimals_at_most) {
    struct Case {
        int wins, losses, forfeits;
        const char* rate;
    };
    // A forfeit counts as a match not won: 1 of 1 + 0 + 1 is 50%. No matches give 0%. 1 of 200
    // loses its leading zero, and 1 of 100000 rounds to nothing.
    for (const Case& at :
         {Case{2, 1, 0, "66.67%"}, Case{1, 0, 1, "50%"}, Case{0, 3, 0, "0%"}, Case{0, 0, 0, "0%"},
          Case{5, 0, 0, "100%"}, Case{1, 199, 0, ".5%"}, Case{1, 99999, 0, "0%"}}) {
        const RatingPlayerInfo info{.wins = at.wins,
                                    .winsDaily = at.wins,
                                    .losses = at.losses,
                                    .lossesDaily = at.losses,
                                    .forfeits = at.forfeits,
                                    .forfeitsDaily = at.forfeits};
        EXPECT_EQ(info.WinRate(), at.rate);
        EXPECT_EQ(info.WinRateDaily(), at.rate);
    }
}

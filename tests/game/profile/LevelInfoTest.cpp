/*
 * Checks the experience for a level, the sums over levels and the progress within one.
 */
#include "game/profile/LevelInfo.h"

#include <gtest/gtest.h>

TEST(LevelInfo, takes_more_experience_for_each_level_up_to_the_highest) {
    struct Case {
        int level;
        float needed;
    };
    // The rows lie where the growth changes: 150 more per level up to 99, then 5% (14900 * 1.05 =
    // 15645), from 123 on 1%, and nothing after 201.
    for (const Case& at :
         {Case{0, 0}, Case{1, 200}, Case{2, 350}, Case{99, 14900}, Case{100, 15645}, Case{122, 45765.66f},
          Case{123, 46223.316f}, Case{200, 99450.41f}, Case{201, 99451}, Case{900, 99451}}) {
        EXPECT_NEAR(LevelInfo::XpToLevel(at.level), at.needed, 0.02f) << at.level;
    }
    EXPECT_EQ(LevelInfo::CalculateCurrentXp(1), 0);
    EXPECT_EQ(LevelInfo::CalculateCurrentXp(3), 550);
    EXPECT_EQ(LevelInfo::CalculateXpForLevel(0), 200);
    EXPECT_EQ(LevelInfo::CalculateXpForLevel(2), 550);

    // 375 less the 200 of level 1 leaves 175 of 350, which is half.
    const LevelProgress way = LevelInfo::Progress(2, 375);
    EXPECT_EQ(way.earned, 175);
    EXPECT_EQ(way.needed, 350);
    EXPECT_EQ(way.fraction, 0.5f);
}

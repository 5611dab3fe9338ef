/*
 * Goes through every room with a wager, tournaments aside, and checks that refunds, videos and the
 * bonus of the day stay within bounds.
 */
#include "server/PlayerResults.h"

#include "engine/scene/Clock.h"
#include "game/data/PromotionData.h"
#include "server/DayBonus.h"

#include <algorithm>
#include <gtest/gtest.h>

// With every video watched, on the day that gives most for a win.
TEST(PlayerResults, nobody_makes_chips_by_leaving_or_by_losing_to_a_friend) {
    using namespace std::chrono;
    Clock::UseSteps();
    Clock::SetUtc(sys_days{year{2026} / 3 / 16}); // a Monday
    // Without a bonus on this day the last check of the loop would hold for nothing.
    ASSERT_GT(DayBonus::ForWin(1000), 0);

    constexpr std::int64_t ofVideo = PromotionData::VictoryRewardAdValueB; // after any match
    constexpr std::int64_t ofDay = 1200;
    for (const GameRoom& room : GameRoom::All()) {
        if (room.wager == 0 || room.isTournament) continue;
        SCOPED_TRACE(room.templateId);
        PlayerAccount leaver, loser, winner;
        PlayerResults::RefundLeaver(leaver, room.wager);
        PlayerResults::CountLoss(loser, room.wager);
        EXPECT_LE(leaver.refund, loser.refund + ofVideo) << "who plays on can also win";

        const std::int64_t losers = room.players - 1;
        // What the room keeps of the wagers: two players at 100 with a prize of 180 leave 20. The
        // refunds of all losers may not exceed this, or the worth of their videos if that is more.
        const std::int64_t kept = std::int64_t{room.players} * room.wager - room.Prize();
        EXPECT_GT(kept, 0);
        EXPECT_LE(losers * loser.refund, std::max(kept, losers * ofVideo));
        EXPECT_LE(DayBonus::ForWin(room.Prize()), ofDay);
    }
}

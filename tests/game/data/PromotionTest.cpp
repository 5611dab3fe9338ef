/*
 * Checks the timers and flags of the promotion data against a clock that the tests move by hand. A
 * PlayersPhone holds the game data, and its Restart() makes the data come up again from storage,
 * so a value checked after it shows what was saved, not what was left in memory. Some tests write
 * damaged text into the preferences before the restart to see which state the game falls back to.
 */
#include "engine/store/Preferences.h"
#include "tests/game/data/PlayersPhone.h"

#include <gtest/gtest.h>

namespace {

using namespace std::chrono_literals;

// Counts in double, so parts of a second are kept. A time that has passed gives a negative number:
// minus one hour becomes -3600.
double InSeconds(Clock::Ticks time) {
    return std::chrono::duration<double>(time).count();
}

}

TEST(Promotions, start_with_the_first_launch_which_is_remembered) {
    PlayersPhone phone;
    EXPECT_TRUE(phone.data->Promotions().IsFirstLaunch);
    EXPECT_NEAR(InSeconds(phone.data->Promotions().DiscountOfferTimer()), 24 * 3600, 1);
    Clock::SetUtc(Clock::UtcNow() + 25h);
    phone.Restart();
    EXPECT_FALSE(phone.data->Promotions().IsFirstLaunch);
    // The launch is now 25 hours old and the offer lasts 24, so the timer reads 24 - 25 = -1 hour.
    // It runs on below zero instead of stopping there.
    EXPECT_NEAR(InSeconds(phone.data->Promotions().DiscountOfferTimer()), -3600, 1);
}

TEST(Promotions, begin_anew_where_the_first_launch_is_damaged) {
    // The damage is a text cut off in the middle, an empty one, and valid JSON that is a number.
    for (const char* damaged : {"{\"serializableValue\":\"2026", "", "7"}) {
        PlayersPhone phone;
        Preferences::SetText("firstLaunchDate", damaged);
        phone.Restart();
        EXPECT_NEAR(InSeconds(phone.data->Promotions().DiscountOfferTimer()), 24 * 3600, 1) << damaged;
        Clock::SetUtc(Clock::UtcNow() + 1h);
        phone.Restart();
        // Reading 23 hours proves that the new first launch was stored by the restart before. Had
        // it only been kept in memory, this restart would begin at 24 hours again.
        EXPECT_NEAR(InSeconds(phone.data->Promotions().DiscountOfferTimer()), 23 * 3600, 1) << damaged;
    }
}

TEST(Promotions, offer_the_starter_pack_for_ten_minutes_once_a_launch) {
    PlayersPhone phone;
    PromotionData& promotions = phone.data->Promotions();
    promotions.SetStarterPackTimer();
    // CurrentLaunch holds the end of the offer, ten minutes ahead, not the moment of the launch.
    const Clock::Utc end = promotions.CurrentLaunch;
    EXPECT_NEAR(InSeconds(end - Clock::UtcNow()), 600, 1);
    Clock::SetUtc(Clock::UtcNow() + 5min);
    promotions.SetStarterPackTimer();
    // Five minutes later a second call must not move the end, or the offer could be prolonged
    // again and again.
    EXPECT_EQ(promotions.CurrentLaunch, end);
}

TEST(FreeChips, open_again_a_day_after_all_were_taken) {
    PlayersPhone phone;
    for (std::size_t i = 0; i < 4; ++i) {
        // Asked with none to three of the four taken: the timer is not due before the last one is
        // gone. Passing false marks one as taken.
        EXPECT_FALSE(phone.data->Promotions().NeedShowTimer());
        phone.data->Promotions().SetRewardedChipsResult(i, false);
    }
    phone.data->Promotions().SetRewardChipsDataTime();
    const Clock::Utc taken = Clock::UtcNow();
    // One millisecond before the full day the buttons must still be closed. At exactly 24 hours,
    // checked after the loop, they open.
    for (const auto passed : {Clock::Ticks(0), Clock::Ticks(1h), Clock::Ticks(24h - 1ms)}) {
        Clock::SetUtc(taken + passed);
        EXPECT_FALSE(phone.data->Promotions().NeedUpdateButtons()) << InSeconds(passed);
        phone.Restart();
        EXPECT_TRUE(phone.data->Promotions().NeedShowTimer()) << InSeconds(passed);
    }
    Clock::SetUtc(taken + 24h);
    EXPECT_TRUE(phone.data->Promotions().NeedUpdateButtons());
    phone.Restart();
    EXPECT_EQ(phone.data->Promotions().RewardedChipsResult(), (std::array{true, true, true, true}));
}

TEST(FreeChips, are_a_day_away_at_most_also_after_the_clock_was_wrong) {
    PlayersPhone phone;
    const Clock::Utc now = Clock::UtcNow();
    // The chips are taken while the clock runs 40 days ahead, so once it is set back their stored
    // time lies about 41 days away.
    Clock::SetUtc(now + 24h * 40);
    for (std::size_t i = 0; i < 4; ++i) phone.data->Promotions().SetRewardedChipsResult(i, false);
    phone.data->Promotions().SetRewardChipsDataTime();
    Clock::SetUtc(now);
    EXPECT_FALSE(phone.data->Promotions().NeedUpdateButtons());
    EXPECT_NEAR(InSeconds(phone.data->Promotions().GetRewardChipsTimeSpan()), 24 * 3600, 1);
    Clock::SetUtc(now + 1h);
    phone.Restart();
    // The wait was cut to 24 hours above. That 23 are left after an hour and a restart shows that
    // the shortened time was saved, as cutting it anew would give 24 again.
    EXPECT_NEAR(InSeconds(phone.data->Promotions().GetRewardChipsTimeSpan()), 23 * 3600, 1);
}

TEST(FreeChips, are_open_where_their_time_is_damaged) {
    // Besides texts that are no number, this has the largest signed 64-bit number, a negative one
    // and one too large for 64 bits.
    for (const char* damaged : {"", "soon", "9223372036854775807", "-1", "4611686018427387904000"}) {
        PlayersPhone phone;
        Preferences::SetText("RewardChipsDataTime", damaged);
        phone.Restart();
        EXPECT_TRUE(phone.data->Promotions().IsTimerOff()) << damaged;
    }
}

TEST(Menu, shows_first_what_was_played_last) {
    PlayersPhone phone;
    EXPECT_EQ(phone.data->Promotions().GetCenteredBlock(), 1);
    const std::pair<MainMenuBlockType, int> blocks[] = {
        {MainMenuBlockType::Robot, 5}, {MainMenuBlockType::Draw, 0}, {MainMenuBlockType::None, 0}};
    for (const auto& [block, place] : blocks) {
        phone.data->Promotions().SaveCenteredBlock(block);
        // None goes to place 0 like Draw, not to place 1, which is used while nothing has been
        // saved.
        EXPECT_EQ(phone.data->Promotions().GetCenteredBlock(), place);
    }
    phone.data->Promotions().SaveLastPlayedMode(DominoMatchType::Block);
    phone.Restart();
    EXPECT_EQ(phone.data->Promotions().LastPlayedMode(), DominoMatchType::Block);
}

/*
 * Checks the records of the daily missions, and at the end those of the daily bonus. A test hands
 * over one list after another as the server would, and the records work out the gain between them,
 * what can be claimed and whether anything is left to do. The day matters as much as the lists, so
 * the clock is moved over midnight, and a restart shows which of it is stored.
 */
#include "tests/game/data/PlayersPhone.h"

#include <gtest/gtest.h>

namespace {

using namespace std::chrono_literals;

// The goals are 5 rounds and 1 win, so List(4, 1) has the win ready to be claimed and the rounds
// still open.
std::vector<Mission> List(int rounds, int wins) {
    return {{MissionType::PlayRound, rounds, 5, {100}, false},
            {MissionType::WinMatch, wins, 1, {300}, false}};
}

}

TEST(Missions, show_the_days_first_gain_until_it_is_claimed) {
    PlayersPhone phone;
    // The first list only gives the numbers to compare with, so the one round in it is no gain.
    phone.data->Missions().SetValues(List(1, 0));
    EXPECT_FALSE(phone.data->Missions().HaveToShowProgress()) << "nothing to compare with";
    phone.data->Missions().SetValues(List(3, 0));
    // The rounds went from 1 to 3 and then to 4, and the gain shown is 2: the first one is held,
    // and the later step is not added to it. The wins rose only here, from 0 to 1.
    phone.data->Missions().SetValues(List(4, 1));

    phone.Restart();
    // Taken after the restart, because the records before it belonged to a DataService that is
    // gone.
    MissionsData& missions = phone.data->Missions();
    EXPECT_EQ(missions.HaveToShowProgress(MissionType::PlayRound), 2);
    EXPECT_EQ(missions.HaveToShowProgress(MissionType::WinMatch), 1);
    EXPECT_FALSE(missions.HaveToShowClaim(MissionType::PlayRound));
    EXPECT_TRUE(missions.HaveToShowClaim(MissionType::WinMatch));

    missions.ClaimTheMission(MissionType::WinMatch);
    EXPECT_TRUE(missions.IsMissionClaimed(MissionType::WinMatch));
    EXPECT_FALSE(missions.HaveToShowClaim(MissionType::WinMatch));
    EXPECT_EQ(missions.HaveToShowProgress(MissionType::WinMatch), 0);
    EXPECT_TRUE(missions.HaveToShowProgress()) << "the other one";
}

TEST(Missions, start_anew_at_midnight) {
    PlayersPhone phone;
    MissionsData& missions = phone.data->Missions();
    const auto today = std::chrono::floor<std::chrono::days>(Clock::UtcNow());
    Clock::SetUtc(today + 24h - 1s);
    missions.SetValues(List(1, 0));
    missions.SetValues(List(2, 1));
    missions.ClaimTheMission(MissionType::WinMatch);
    // Gains and claims are over at the first instant of the new UTC day, even before a new list
    // has come.
    Clock::SetUtc(today + 24h);
    EXPECT_FALSE(missions.HaveToShowProgress());
    EXPECT_FALSE(missions.IsMissionClaimed(MissionType::WinMatch));
    // The last list of yesterday still serves for comparison: 5 rounds after 2 make a gain of 3.
    missions.SetValues(List(5, 1));
    EXPECT_EQ(missions.HaveToShowProgress(MissionType::PlayRound), 3);
}

TEST(Missions, are_open_while_one_is_left_to_claim) {
    PlayersPhone phone;
    MissionsData& missions = phone.data->Missions();
    EXPECT_FALSE(missions.IsAllCompleted());
    // Both goals are reached in this list. IsAllCompleted holds while one reward is still to be
    // claimed, and ends with the last claim.
    std::vector<Mission> list = List(5, 1);
    list[0].isClaimed = true;
    missions.SetValues(list);
    EXPECT_TRUE(missions.IsAllCompleted());
    list[1].isClaimed = true;
    missions.SetValues(list);
    EXPECT_FALSE(missions.IsAllCompleted());

    // An empty list is allowed, and asking for a mission that is not in it gives false.
    missions.SetValues({});
    phone.Restart();
    EXPECT_FALSE(phone.data->Missions().HaveToShowClaim(MissionType::PlayRound));
}

TEST(LiveOps, end_at_their_time_of_the_day) {
    LiveOpsData bonus;
    // Without values there is no end in sight, so the time left is longer than any day.
    EXPECT_GT(bonus.Timer(), 24h);
    bonus.SetValues(9h, 17h + 30min, LiveOpsData::Type::Ad);
    // Start and end are times of the day, so at 17:00 an end of 17:30 leaves 1800 seconds. An hour
    // later the rest is below zero and is not cut off there.
    Clock::UseSteps(std::chrono::sys_days(std::chrono::year(2026) / 3 / 14) + 17h);
    EXPECT_NEAR(std::chrono::duration<double>(bonus.Timer()).count(), 1800, 0.1);
    EXPECT_EQ(bonus.ToString(), "Type: Ad, startAt: 09:00:00, endAt: 17:30:00");
    Clock::SetUtc(Clock::UtcNow() + 1h);
    EXPECT_LT(bonus.Timer(), 0s);
    bonus.Reset();
    EXPECT_EQ(bonus.Bonus(), LiveOpsData::Type::None);
}

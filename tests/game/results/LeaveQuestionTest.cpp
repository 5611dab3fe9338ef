/*
 * Checks that in a new match a wager of 500 counts as 500 lost chips, and as 250 for a leaver.
 */
#include "game/data/rooms/RoomData.h"
#include "game/results/LostStake.h"
#include "tests/game/net/OnlinePlayer.h"

// As the server does.
TEST_F(OnlinePlayer, loses_his_stake_from_the_moment_on_in_which_he_sees_his_tiles) {
    ComeToTable();
    data.Match().isNew = true;
    Set(data.Room().wager, 500);
    EXPECT_EQ(LostStake::Chips(data), 500);
    EXPECT_EQ(LostStake::ChipsForLeaver(data), 250);
}

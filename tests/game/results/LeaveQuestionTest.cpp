#include "game/data/rooms/RoomData.h"
#include "game/results/LeaverRewardDialog.h"
#include "game/results/LostStake.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

// Before the first turn the server gives it back to whoever leaves.
TEST_F(OnlinePlayer, loses_no_stake_before_the_first_turn_and_is_asked_again_once_it_begins) {
    ShowDialogs();
    ComeToTable();
    MatchData& match = data.Match();
    match.players.resize(2);
    match.players[0].Init("ana", "Ana", "");
    match.players[1].Init("rui", "Rui", "");
    match.isNew = true;
    Set(data.Room().wager, 500);

    DialogManager::Instance->ShowMatchLeaveDialog({}, {}, [] {});
    Wait(1);
    ASSERT_TRUE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::MatchLeave));
    EXPECT_EQ(LostStake::ChipsForLeaver(data), 0);

    table.Say(R"({"event":"turnStart","_id":"rui"})");
    Wait(1);
    EXPECT_FALSE(DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::MatchLeave));
    EXPECT_EQ(LostStake::Chips(data), 500);
    EXPECT_GT(LostStake::ChipsForLeaver(data), 0);
}

/*
 * Checks the rooms the server offers and the one the player is in: how lists are read and
 * filtered, how a won ring is found, and what of a room outlives a restart. Room() and Rooms()
 * build the server's answers as text, which SetValues() reads, and PlayersPhone gives each test
 * its own game data. Several tests look straight into the preferences, so the keys and stored
 * forms are part of what is checked. The last ones cover the room for playing offline and the
 * message that chooses a room.
 */
#include "engine/store/Preferences.h"
#include "tests/LogLines.h"
#include "tests/game/data/PlayersPhone.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using testing::ElementsAre;
using testing::Field;

// A room in which rings "r1" to "r3" can be won, with so many wins of five for the present one.
std::string Room(const std::string& id, const std::string& ring, int won, int players = 2) {
    // Doubled braces stand for single ones in a format text. The arguments have to follow the
    // order of the places: id, players, ring, won.
    return fmt::format(
        R"({{"_id":"{}","name":"Hawaii","wager":200,"prizeMultiplier":1.5,)"
        R"("pointsToWinAmount":100,"neededPlayersAmount":{},"ring":{{"id":"{}",)"
        R"("gamesTotal":5,"gamesWon":{}}},"rings":[{{"id":"r1"}},{{"id":"r2"}},{{"id":"r3"}}]}})",
        id, players, ring, won);
}
// Takes rooms already joined by commas, so a test can put entries between them that are no rooms.
std::string Rooms(const std::string& rooms) {
    return R"({"code":0,"data":[)" + rooms + "]}";
}

// Counts how often the event it is added to is raised.
struct Listener : Host {
    void Hear() { ++count; }
    int count = 0;
};

}

TEST(Rooms, are_listed_by_the_players_they_need) {
    PlayersPhone phone;
    RoomsCollection& rooms = phone.data->RoomsCollection();
    Listener listener;
    rooms.OnUpdate.Add(&listener, &Listener::Hear);
    // The null and the 7 are skipped without harm to their neighbours, so three rooms remain.
    rooms.SetValues(
        Rooms(Room("a", "r1", 0) + "," + Room("b", "r1", 0, 4) + ",null,7," + Room("c", "r1", 0)));
    const auto ids = [&] {
        std::string ids;
        for (const RoomFromServerData& room : rooms.CurrentRoomFromServerData()) ids += room._id;
        return ids;
    };
    // Two players are asked for at first, so "b", which needs four, is hidden. AllRooms holds it
    // nevertheless.
    EXPECT_EQ(ids(), "ac");
    rooms.SetPlayerCount(4);
    EXPECT_EQ(ids(), "b");
    EXPECT_EQ(rooms.AllRooms.size(), 3u);

    // Answers that hold no list leave the rooms as they were and do not raise OnUpdate. The count
    // of 1 below comes from the first list alone, and SetPlayerCount() does not add to it either.
    for (const char* text : {"", "{}", "[]", "no", R"({"data":null})"}) rooms.SetValues(text);
    EXPECT_EQ(rooms.AllRooms.size(), 3u);
    EXPECT_EQ(listener.count, 1);
}

TEST(Rooms, tell_which_ring_was_won_since_the_last_list) {
    // A ring counts as won when the same room has moved on to the next ring, or when the last ring
    // goes from 4 to 5 wins. A jump from 3 to 5 does not count, since the deciding match was not
    // the one just played here. An empty "won" means that no dialog is expected.
    const struct {
        const char* why;
        std::string before, now;
        const char* won;
    } cases[] = {
        {"the next ring follows", Room("a", "r2", 4), Room("a", "r3", 0), "r2"},
        {"the last ring stays", Room("a", "r3", 4), Room("a", "r3", 5), "r3"},
        {"another win, but not the last", Room("a", "r3", 3), Room("a", "r3", 4), ""},
        {"the last ring was won on another phone", Room("a", "r3", 3), Room("a", "r3", 5), ""},
        {"it was won already", Room("a", "r3", 5), Room("a", "r3", 5), ""},
        {"another win", Room("a", "r1", 3), Room("a", "r1", 4), ""},
        {"another room", Room("a", "r2", 4), Room("b", "r3", 0), ""},
        {"no rings", R"({"_id":"a"})", R"({"_id":"a"})", ""},
        {"the first that was won", Room("a", "r1", 4) + "," + Room("b", "r2", 4),
         Room("a", "r2", 0) + "," + Room("b", "r3", 0), "r1"},
    };
    for (const auto& [why, before, now, won] : cases) {
        PlayersPhone phone;
        const OldUiFlow& menu = phone.data->Settings().OldUiFlow;
        phone.data->RoomsCollection().SetValues(Rooms(before));
        // The first list has nothing to be compared with, so it never opens the dialog, not even
        // where all five wins are there already.
        EXPECT_FALSE(menu.ShowRingDialog) << why;
        phone.data->RoomsCollection().SetValues(Rooms(now));
        // Tests the first character of the expected id, which is the closing zero where no ring is
        // expected.
        EXPECT_EQ(menu.ShowRingDialog, *won != 0) << why;
        EXPECT_EQ(menu.WonRingId, won) << why;
    }
}

TEST(Room, is_found_again_by_a_player_whose_game_was_killed) {
    PlayersPhone phone;
    RoomData::Sample sample;
    // Nothing has been saved yet, which must be reported as false.
    EXPECT_FALSE(RoomData::TryLoadRoomSampleData(sample));
    RoomData& room = phone.data->Room();
    Set(room.PlayersMax(), 2);
    Set(room.PlayersMin(), 2);
    Set(room.wager, 200);
    Set(room.winPoints, 50);
    Set(room.prizeMultiplier, 47.5f);
    Set(room.sceneName, "Rock 'n' Roll");
    room.SetCurrentRoomId("room-9");
    RoomData::SaveRoomSampleData(room);

    phone.Restart();
    // The present room does not come back with the restart. Only the id of the last one and the
    // saved sample lead to it.
    EXPECT_EQ(phone.data->Room().GetCurrentRoomId(), "");
    EXPECT_EQ(RoomData::GetLastRoomId(), "room-9");
    ASSERT_TRUE(RoomData::TryLoadRoomSampleData(sample));
    EXPECT_EQ(sample.playersMin, 2);
    EXPECT_EQ(sample.wager, 200);
    EXPECT_EQ(sample.winPoints, 50);
    EXPECT_EQ(sample.prizeMultiplier, 47.5f);
    EXPECT_EQ(sample.sceneName, "Rock 'n' Roll");

    for (const char* damaged : {"{\"wager\":", "", "[]"}) {
        Preferences::SetText("roomSample", damaged);
        EXPECT_FALSE(RoomData::TryLoadRoomSampleData(sample)) << damaged;
        // A failed load must also clear the sample, which still holds a wager of 200 from the load
        // above in the first round. Otherwise a caller could go on with the old room.
        EXPECT_EQ(sample.wager, 0);
    }
}

TEST(Room, that_was_chosen_is_kept_until_the_match_ends) {
    PlayersPhone phone;
    RoomsCollection& rooms = phone.data->RoomsCollection();
    phone.data->Room().SetCurrentRoomId("room-9");
    // The choice is made before the list is there. When the list arrives, room "b" is found in it,
    // stored under "roomKey", and its multiplier of 1.5 is taken over.
    rooms.chooseRoomData.SetTemplateId("b");
    rooms.SetValues(Rooms(Room("a", "r1", 0) + "," + Room("b", "r1", 0)));
    EXPECT_EQ(Json::Parse(Preferences::Text("roomKey"))["_id"].Text(), "b");
    EXPECT_EQ(Preferences::Text("idKey"), "room-9");
    EXPECT_EQ(phone.data->Room().prizeMultiplier, 1.5f);

    // A value other than the 1.5 of the list, so that it shows whether the failed search below
    // touches the room.
    Set(phone.data->Room().prizeMultiplier, 3);
    rooms.chooseRoomData.SetTemplateId("gone");
    phone.data->Room().SaveRoomData();
    // The fallback "none" tells an empty text that was stored from a key that is absent: here the
    // key exists and is empty.
    EXPECT_EQ(Preferences::Text("roomKey", "none"), "");
    EXPECT_EQ(phone.data->Room().prizeMultiplier, 3);

    EXPECT_FALSE(phone.data->Settings().General.ZezedaRiravPlayed());
    // The end of a match removes both stored keys. It sets the flag only if the scene of the room
    // is ZezedaRirav, which is tried below.
    phone.data->Settings().General.OnMatchEnd();
    EXPECT_FALSE(phone.data->Settings().General.ZezedaRiravPlayed()) << "it was another room";
    EXPECT_FALSE(Preferences::Has("roomKey"));
    EXPECT_FALSE(Preferences::Has("idKey"));
    Set(phone.data->Room().SceneType, SceneType::ZezedaRirav);
    phone.data->Settings().General.OnMatchEnd();
    phone.Restart();
    EXPECT_TRUE(phone.data->Settings().General.ZezedaRiravPlayed());
}

TEST(Room, without_the_server_remembers_how_the_player_likes_it) {
    PlayersPhone phone;
    EXPECT_EQ(phone.data->OfflineRoom().WinScore, 100);
    EXPECT_EQ(phone.data->OfflineRoom().Difficulty, Difficulty::Easy);
    Set(phone.data->OfflineRoom().WinScore, 250);
    Set(phone.data->OfflineRoom().Difficulty, Difficulty::Guru);
    // The two values were only changed in memory so far; this call stores them for the restart.
    phone.data->OfflineRoom().SaveMainSettings();
    phone.Restart();
    EXPECT_EQ(phone.data->OfflineRoom().WinScore, 250);
    EXPECT_EQ(phone.data->OfflineRoom().Difficulty, Difficulty::Guru);
}

TEST(Room, decides_which_game_is_played_in_every_match) {
    PlayersPhone phone;
    TableTrain& table = phone.data->Match().table;
    const TableBoneDescription spinner({6, 6});
    table.AddBone(spinner);
    // The second and third values tell which bone this one lies against and on which side. With
    // right and left taken, the double six has two sides left.
    table.AddBone({{6, 1}, spinner.bone, Direction::Right});
    table.AddBone({{6, 2}, spinner.bone, Direction::Left});
    EXPECT_EQ(table.GetFreeDirections(spinner).size(), 2u) << "up and down";
    // The table asks the offline room for the kind of game, so the change acts at once on bones
    // already laid. In the Block game the double has no free sides beyond the two taken.
    Set(phone.data->OfflineRoom().DominoType(), DominoMatchType::Block);
    EXPECT_EQ(table.GetFreeDirections(spinner).size(), 0u);
}

TEST(Room, is_chosen_with_a_message_that_has_all_members_in_their_order) {
    ChooseRoomData choice;
    choice.token = "x";
    choice.SetTemplateId("t1");
    choice.flow2252 = {3, 4};
    // Members that were not set are written too, as empty texts, 0 or false. The whole text is
    // compared, so adding, renaming or moving a member changes the message and fails here.
    EXPECT_EQ(Json::Write(choice),
              R"({"token":"x","templateId":"t1","isFast":false,"flow":"","flow942":"","flow782":"",)"
              R"("flow1775":0,"flow1823":"","flow2252":[3,4],"flow2239":"",)"
              R"("flow2239ThresholdLimitMultiplier":"","flow2239TargetMultiplier":"","flow2239RoomConfig":)"
              R"({"Simple":"","Easy":"","Medium":"","Guru":"","Master":"","Master2":""},)"
              R"("flow2239AlgorithmMin":"","flow2239AlgorithmMax":"","flow2239AlgorithmVariance":"",)"
              R"("flow2239ProbabilitiesMultiplier":""})");
}

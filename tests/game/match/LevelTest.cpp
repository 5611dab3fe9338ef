/*
 * Plays matches on a real table scene and checks that the tiles shown settle where the match
 * record puts them. A test starts a match with SetupMatch and lets it run for a moment. Most then
 * rewrite the record in data.Match() and call LeaverGotTableInfo, which has the level show that
 * record. Later moves go into the record first and are then raised through network.OnTurn, and
 * what lands is read from TableScript->TableBones. Frames run between these steps, as tiles fly,
 * land and jump over time.
 */
#include "game/match/level/Level.h"
#include "engine/ui/Text.h"
#include "game/data/DataService.h"
#include "game/data/SettingsData.h"
#include "game/data/UnpaidClaims.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/LevelCameraMovement.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/shelf/bots/graph/NewBotAdapter.h"
#include "tests/game/match/Referee.h"
#include "tests/game/match/TableScene.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/table/SetMatch.h"

namespace {

struct LevelTest : OnlinePlayer {
    Level& level = (TableScene::Open(data, network), *Level::I);

    // 6-6 with an arm on this side, each tile on the one before.
    void LayArm(Direction side, const std::vector<Bone>& tiles) {
        // The 6-6 has to lie on the table already. Only a tile that follows a double needs the
        // side; the others take their direction from the tile before. With 6-5 and 5-4 to the
        // right, 6-5 is given Right and 5-4 continues from 6-5.
        Bone last(6, 6);
        for (const Bone& tile : tiles) {
            data.Match().table.AddBone(last.IsDouble()
                                           ? TableBoneDescription(tile, last, side)
                                           : TableBoneDescription::TurnTableBoneDescription(tile, last));
            last = tile;
        }
    }

    // On the table lie 6-6 and 6-5. The opponent has these tiles.
    void PlayOnline(const std::vector<Bone>& tiles) {
        Wait(0.1);
        // Two seats, so that the opponent is at index 1, where the hands and moves below are set.
        Set(data.OfflineRoom().PlayersMin(), 2);
        level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
        Wait(1);
        MatchData& match = data.Match();
        // Comes after SetupMatch, which has begun a local match. From here on the opponent's moves
        // come from TellOfMove, not from a bot.
        Set(match.IsNetworkGame, true);
        match.table.Reset();
        match.table.AddBone({{6, 6}});
        match.table.RestructureTrain();
        LayArm(Direction::Right, {{6, 5}});
        // The callers give at least one tile that is not laid, such as 1-1, so that the hand
        // doesn't run empty, which would end the round in dominoes.
        match.players[1].SetBones(tiles);
        // Last, when table and hand are both complete, since the level builds what it shows from
        // them.
        level.LeaverGotTableInfo();
        Wait(0.2);
    }

    // Several at once come to a phone that has slept.
    void TellOfMove(const Bone& tile, const Bone& last) {
        TellOfMove(TableBoneDescription::TurnTableBoneDescription(tile, last));
    }
    // Takes the place as it is, for tests that choose parent and direction themselves. The record
    // has the move before the event is raised, so a listener finds the table already changed.
    void TellOfMove(const TableBoneDescription& place) {
        MatchData& match = data.Match();
        // Set for each move, so that several in a row all count as the opponent's, whoever's turn
        // the record has reached.
        match.currentPlayerIndex = 1;
        const TurnDescription move = match.AddTurn(place, 1000, GameplayConstants());
        match.ProcessTurn(move);
        network.OnTurn.Raise(move);
    }
};

}

// Seat 0 is the player's own and the only real one; bots take the other three.
TEST_F(LevelTest, a_match_without_a_server_is_seated_and_dealt) {
    Set(data.OfflineRoom().PlayersMin(), 4);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    EXPECT_TRUE(level.IsOffline());
    ASSERT_EQ(level.Players.size(), 4u);
    EXPECT_EQ(&level.MyPlayer(), level.Players[0].Get());
    EXPECT_EQ(data.Match().RealPlayerCount(), 1u);
    EXPECT_EQ(data.Match().MyPlayerInfo().Id, "ana");
    EXPECT_EQ(data.Match().MyPlayerInfo().BonesNumber(), 7u);
    // Four hands of 7 are 28 tiles, the whole double-six set.
    EXPECT_EQ(data.Match().boneyard.size(), 0u);
}

// One win and one loss are booked to the same claims, so the sums cover both matches. They are
// read through new objects after the restart, so they have to come from what was stored.
TEST_F(LevelTest, what_matches_against_bots_have_won_is_kept_for_the_server) {
    Set(data.OfflineRoom().Bet, 200);
    data.Match().players.resize(2);
    data.Match().players[0].Id = "ana";
    data.Match().gameWinnerId = "ana";
    level.UpdateOfflineChips();
    data.Match().gameWinnerId = "bot1";
    level.UpdateOfflineChips();
    folder.Restart();
    EXPECT_EQ(UnpaidClaims("dominoChipsDifference").Earned("ana"), 400);
    EXPECT_EQ(UnpaidClaims("xpAmount").Earned("ana"), 125);
}

TEST_F(LevelTest, a_tapped_tile_keeps_its_place_in_the_hand_while_the_camera_moves) {
    Wait(0.1);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    Wait(1);
    SimpleBone& tile = *level.MyPlayer().simpleBones.front();
    // Position, not WorldPosition as in the tests of the line: what counts is the place within the
    // hand, which may itself move with the camera.
    const glm::vec3 place = tile.Object().Position();
    level.PickedBone = &tile;
    level.CameraMain->Object().SetWorldPosition({1, 15, 0});
    level.CameraMain->Object().Get<LevelCameraMovement>()->GoToInitPosition();
    Wait(1);
    EXPECT_LT(glm::distance(tile.Object().Position(), place), 0.001f);
}

// Compares where the tiles are to go, not where they are just now, so no flight has to end first.
TEST_F(LevelTest, a_long_line_stays_as_it_lies_when_the_camera_comes_down) {
    Wait(0.1);
    Set(data.OfflineRoom().PlayersMin(), 2);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    Wait(1);
    TableTrain& line = data.Match().table;
    line.Reset();
    line.AddBone({{6, 6}});
    line.RestructureTrain();
    // With the 6-6 and the eight tiles of each arm, 17 tiles lie there, enough for the line to
    // have to turn.
    LayArm(Direction::Right, {{6, 5}, {5, 4}, {4, 3}, {3, 2}, {2, 1}, {1, 0}, {0, 5}, {5, 3}});
    LayArm(Direction::Left, {{6, 4}, {4, 2}, {2, 0}, {0, 6}, {6, 3}, {3, 1}, {1, 5}, {5, 2}});
    level.LeaverGotTableInfo();

    // Moves the camera to the height, lays out the line anew from there and returns the target of
    // each tile.
    const auto placesSeenFrom = [&](float height) {
        level.CameraMain->Object().SetWorldPosition({0, height, 0});
        level.TableScript->RestructureBones(false);
        std::vector<glm::vec3> places;
        for (const Ref<TableBone>& tile : level.TableScript->TableBones) places.push_back(tile->NewPosition);
        return places;
    };
    // The result is dropped on purpose: the layout may still depend on the one before. Only the
    // second call from the same height gives the places to compare with.
    placesSeenFrom(18);
    const std::vector<glm::vec3> wide = placesSeenFrom(18);
    ASSERT_EQ(wide.size(), 17u);
    EXPECT_EQ(placesSeenFrom(12), wide);
}

// The round has been won elsewhere meanwhile.
TEST_F(LevelTest, a_table_that_comes_while_points_are_counted_shows_its_own) {
    // The panel starts counting towards 25, and 0.2 s later the table comes with 10. A count that
    // went on would overwrite the new number, so the text is read only after another second.
    Wait(0.1);
    Set(data.OfflineRoom().PlayersMin(), 2);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    Wait(1);
    data.Match().players[0].statisticsPoints = 25;
    level.UpdateUIScorePoints(false);
    Wait(0.2);
    data.Match().players[0].statisticsPoints = 10;
    level.LeaverGotTableInfo();
    Wait(1);
    EXPECT_EQ(level.MyPlayer().UIData->StarIcon->Get<Text>()->text, "10");
}

// Whenever it comes after the last tile has landed, while its neighbours still jump.
TEST_F(LevelTest, a_long_frame_leaves_each_tile_where_it_belongs) {
    Wait(0.1);
    Set(data.OfflineRoom().PlayersMin(), 2);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    Wait(1);
    MatchData& match = data.Match();
    Set(match.IsNetworkGame, true); // no bot goes on
    const std::vector<Bone> arm = {{6, 5}, {5, 4}, {4, 3}, {3, 2}, {2, 1}, {1, 0}, {0, 5}, {5, 3}};
    // With 2 laid, 4-3 follows 5-4; with 7, 5-3 follows 0-5. Both leave a 3 open opposite the 6-6,
    // and 12 + 3 = 15 scores by the rules of All Fives.
    for (const std::size_t laid : {2u, 7u}) { // after a score all jump
        // Steps of three frames, so the long frame comes from 0 to 27 frames of 0.02 s after the
        // landing, at most 0.54 s.
        for (int moment = 0; moment < 30; moment += 3) {
            match.table.Reset();
            match.table.AddBone({{6, 6}});
            match.table.RestructureTrain();
            LayArm(Direction::Right, {arm.begin(), arm.begin() + laid});
            // The 4-4 stays in the hand, so that the move doesn't end the round.
            match.players[1].SetBones({arm[laid], {4, 4}});
            match.currentPlayerIndex = 1;
            level.LeaverGotTableInfo();
            Wait(0.2);

            const auto place = TableBoneDescription::TurnTableBoneDescription(arm[laid], arm[laid - 1]);
            const TurnDescription move = match.AddTurn(place, 1000, GameplayConstants());
            match.ProcessTurn(move);
            network.OnTurn.Raise(move);
            // A reference, so its size grows when the tile lands: the 6-6, the tiles laid before
            // and the new one make laid + 2.
            const std::vector<Ref<TableBone>>& tiles = level.TableScript->TableBones;
            while (tiles.size() < laid + 2) Frames::Run(0.02);
            for (int i = 0; i < moment; ++i) Frames::Run(0.02);
            // One frame as long as twelve and a half of the others, so that a jump may be passed
            // over in a single step.
            Frames::Run(0.25);
            Wait(2);
            for (const Ref<TableBone>& tile : tiles) {
                EXPECT_LT(glm::distance(tile->Object().WorldPosition(), tile->NewPosition), 0.1f)
                    << tile->Description().bone.ToString() << " of " << laid << ", frame " << moment;
            }
        }
    }
}

TEST_F(LevelTest, a_tile_that_follows_at_once_lies_beside_the_one_before) {
    PlayOnline({{5, 4}, {4, 3}, {1, 1}});
    const std::vector<Ref<TableBone>>& tiles = level.TableScript->TableBones;
    // The 4-3 is told of in the very frame after the 5-4 has joined the line, while that may still
    // be moving.
    for (const auto& [tile, last] : {std::pair{Bone(5, 4), Bone(6, 5)}, {Bone(4, 3), Bone(5, 4)}}) {
        TellOfMove(tile, last);
        // The size is taken once, after the move is told, and frames run until the line has grown
        // by a tile.
        for (const std::size_t laid = tiles.size(); tiles.size() == laid;) Frames::Run(0.02);
    }
    // The place at the moment of landing. Had the tile aimed at a neighbour that was still moving,
    // it would have to shift afterwards.
    const glm::vec3 landed = tiles.back()->Object().WorldPosition();
    Wait(3);
    EXPECT_LT(glm::distance(tiles.back()->Object().WorldPosition(), landed), 0.1f);
}

TEST_F(LevelTest, moves_that_come_at_once_are_all_laid) {
    PlayOnline({{5, 4}, {4, 3}, {3, 1}, {1, 1}});
    for (const auto& [tile, last] :
         {std::pair{Bone(5, 4), Bone(6, 5)}, {Bone(4, 3), Bone(5, 4)}, {Bone(3, 1), Bone(4, 3)}}) {
        // No frame runs between these moves, so the second and third come before the first can
        // have landed.
        TellOfMove(tile, last);
    }
    Wait(3);
    const std::vector<Ref<TableBone>>& tiles = level.TableScript->TableBones;
    // The 6-6, the 6-5 and the three moves.
    EXPECT_EQ(tiles.size(), 5u);
    for (const Ref<TableBone>& tile : tiles) {
        EXPECT_LT(glm::distance(tile->Object().WorldPosition(), tile->NewPosition), 0.1f)
            << tile->Description().bone.ToString();
    }
    EXPECT_FALSE(network.IsReturning());
}

// The line begins anew from it, in the server's record at once and on the table only after a while. The phone
// of whoever has laid it hears of that with the next move.
TEST_F(LevelTest, a_tile_that_follows_a_first_double_comes_to_lie_over_no_other) {
    PlayOnline({{1, 1}});
    MatchData& match = data.Match();
    const std::vector<Ref<TableBone>>& tiles = level.TableScript->TableBones;
    // The first hangs on the new double, the second on the tile that lay there before it.
    const TableBoneDescription followers[] = {{{6, 1}, {6, 6}, Direction::Left},
                                              {{5, 1}, {6, 5}, Direction::Bottom}};
    // Covers both followers, heard in time or late, with ten pauses. The integer division gives 0
    // to 9, hence 0 to 1.8 s. Turn 7 takes the 5-1, is heard late (7 / 2 = 3, odd) and waits 0.2
    // s.
    for (int turn = 0; turn < 40; ++turn) {
        const TableBoneDescription& follower = followers[turn % 2];
        const bool isHeardLate = turn / 2 % 2 == 1;
        const double pause = turn / 4 * 0.2;
        match.table.Reset();
        match.table.AddBone({{6, 5}});
        match.players[1].SetBones({{6, 6}, follower.bone, {1, 1}});
        level.LeaverGotTableInfo();
        Wait(1);
        TellOfMove({6, 6}, {6, 5});
        // In time, the record begins anew from the double at once; late, only after the pause.
        // Either way it has done so before the follower is placed.
        if (!isHeardLate) match.table.RestructureTrain();
        Wait(pause);
        match.table.RestructureTrain();
        TellOfMove(follower);
        // Gives up after 100 frames, 2 s, so that a tile that never lands fails the next check
        // instead of hanging the test.
        for (int i = 0; i < 100 && tiles.size() < 3; ++i) Frames::Run(0.02);
        ASSERT_EQ(tiles.size(), 3u);
        const glm::vec3 landed = tiles[2]->Object().WorldPosition();
        for (const int other : {0, 1}) {
            // A tile is 2 long and 1 wide. One that touches the side of a double with its end is 1
            // + 0.5 = 1.5 away from centre to centre; any nearer and it would lie over it.
            EXPECT_GT(glm::distance(landed, tiles[other]->Object().WorldPosition()), 1.5f)
                << follower.bone.ToString() << " after " << pause << (isHeardLate ? ", heard late" : "");
        }
    }
}

// Wherever the line has turned until then, to the right and to the left.
TEST_F(LevelTest, a_tile_that_follows_a_late_first_double_lies_over_no_other) {
    PlayOnline({{1, 1}});
    MatchData& match = data.Match();
    // Tells of a move and waits up to 4 s for the tile to land. The count is taken before, or a
    // quick landing would be missed. A failed ASSERT leaves only this lambda, not the test.
    const auto lay = [&](const TableBoneDescription& place, bool isRecordNew) {
        const std::vector<Ref<TableBone>>& tiles = level.TableScript->TableBones;
        const std::size_t before = tiles.size();
        TellOfMove(place);
        if (isRecordNew) match.table.RestructureTrain();
        for (int i = 0; i < 200 && tiles.size() == before; ++i) Frames::Run(0.02);
        ASSERT_EQ(tiles.size(), before + 1);
    };
    for (const bool isRight : {true, false}) {
        // Neighbours share one number, there is no double and no 6. So the double laid later is
        // the first, and the tile with the 6 isn't on the table yet.
        std::vector<Bone> tiles = {{0, 1}, {1, 2}, {2, 3}, {3, 4}, {4, 5},
                                   {0, 5}, {0, 2}, {2, 4}, {1, 4}, {1, 3}};
        if (!isRight)
            tiles = {{0, 1}, {0, 2}, {2, 3}, {3, 4}, {4, 5}, {1, 5}, {1, 2}, {2, 4}, {0, 4}, {0, 3}};
        for (std::size_t length = 2; length <= tiles.size(); ++length) {
            SCOPED_TRACE(fmt::format("{} tiles to the {}", length, isRight ? "right" : "left"));
            match.table.Reset();
            match.table.AddBone({tiles[0]});
            for (std::size_t i = 1; i < length; ++i)
                match.table.AddBone(TableBoneDescription::TurnTableBoneDescription(tiles[i], tiles[i - 1]));
            const Bone& last = tiles[length - 1];
            // The open number is the half of the last tile that the one before doesn't have: after
            // 0-1 and 1-2 the 1 is shared, so it is 2, and 2-2 and 2-6 follow.
            const int end = tiles[length - 2].Has(last.Top()) ? last.Bottom() : last.Top();
            match.players[1].SetBones({{end, end}, {end, 6}, {6, 6}});
            level.LeaverGotTableInfo();
            Wait(1);
            // Even lengths renew the record at once, odd ones only on the next line, just before
            // the second tile.
            lay(TableBoneDescription::TurnTableBoneDescription({end, end}, last), length % 2 == 0);
            match.table.RestructureTrain();
            // The free direction is asked for after the record has begun anew from the double, as
            // the directions differ from those it had at the end of the line.
            lay({{end, 6}, {end, end}, match.table.GetFreeDirections({{end, end}})[0]}, false);
            Referee::FindNoOverlap();
        }
    }
}

// Else two tiles could hang on each other, and the game would look for the first one for ever.
TEST_F(LevelTest, the_first_double_begins_the_line_anew_even_if_it_still_flies) {
    PlayOnline({{5, 5}, {4, 3}});
    MatchData& match = data.Match();
    match.table.Reset();
    match.table.AddBone({{6, 5}});
    match.table.AddBone(TableBoneDescription::TurnTableBoneDescription({6, 1}, {6, 5}));
    level.LeaverGotTableInfo();
    Wait(1);
    TellOfMove({5, 5}, {6, 5});
    // Short enough for the 5-5 to be still on its way when the line is laid out below.
    Wait(0.1);
    level.TableScript->RestructureBones(false); // after the move before
    const std::vector<Ref<TableBone>>& tiles = level.TableScript->TableBones;
    for (int i = 0; i < 100 && tiles.size() < 3; ++i) Frames::Run(0.02);
    ASSERT_EQ(tiles.size(), 3u);
    EXPECT_TRUE(level.TableScript->Find({6, 5})->IsJumping()) << "as each neighbour does";
    Wait(3);
    // Each tile has to hang on the very tile its description names; Bone() stands for having none
    // on either side.
    for (const Ref<TableBone>& tile : tiles)
        EXPECT_EQ(tile->HeadBone() ? tile->HeadBone()->Description().bone : Bone(),
                  tile->Description().parent);
    // It was laid on the 6-5 but now begins the line, so the 6-5 hangs on it and not the other way
    // round.
    EXPECT_FALSE(level.TableScript->Find({5, 5})->Description().HasParent());
}

TEST_F(LevelTest, a_tile_that_is_jolted_on_its_way_comes_to_where_it_belongs) {
    Wait(0.1);
    Set(data.OfflineRoom().PlayersMin(), 2);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    Wait(1);
    Set(data.Match().IsNetworkGame, true); // no bot goes on
    data.Match().table.Reset();
    data.Match().table.AddBone({{6, 6}});
    LayArm(Direction::Right, {{6, 5}, {5, 4}});
    level.LeaverGotTableInfo();
    Wait(1);
    TableBone& tile = *level.TableScript->TableBones.back();
    // First a jolt only on the way, then also one just before the tile sets off. The second one
    // must not make it take a shaken place for its target.
    for (const bool isJoltedFirst : {false, true}) {
        tile.Object().SetWorldPosition(tile.NewPosition + glm::vec3(1, 0, 0));
        if (isJoltedFirst) tile.Stress(1, tile.Description(), true);
        tile.MoveAndRotate();
        Wait(0.1);
        tile.Stress(1, tile.Description(), true);
        Wait(2);
        EXPECT_LT(glm::distance(tile.Object().WorldPosition(), tile.NewPosition), 0.1f) << isJoltedFirst;
    }
}

TEST_F(LevelTest, a_bot_that_thinks_ahead_lays_what_fits_or_draws_it) {
    Wait(0.1);
    Set(data.OfflineRoom().PlayersMin(), 2);
    level.SetupMatch({MatchStartConfig::MatchType::LocalAllFive});
    Wait(1);
    MatchData& match = data.Match();
    // In the first case the 4-6 fits the 6-6 from the hand. In the second neither 1-2 nor 0-1
    // does, and only the 3-6 from the boneyard can be laid.
    for (const auto& [hand, boneyard] : {std::pair{Bone(4, 6), Bone(5, 5)}, {Bone(1, 2), Bone(3, 6)}}) {
        match.table.Reset();
        match.table.AddBone({{6, 6}});
        match.table.RestructureTrain();
        match.players[1].SetBones({hand, {0, 1}});
        match.boneyard = {boneyard};
        match.currentPlayerIndex = 1;
        match.nowTurnBy = match.players[1].Id;
        // The case before may have ended the match, and a winner left over would still count for
        // this one.
        match.gameWinnerId.clear();
        level.LeaverGotTableInfo();
        level.Players[1]->SetRobot({});
        Wait(1);
        NewBotAdapter(Difficulty::Guru, 100).MakeMove();
        Wait(5);
        // The 6-6 and one more tile; in the second case this takes both a draw and a move.
        ASSERT_EQ(match.table.Train().size(), 2u) << hand.ToString();
    }
}

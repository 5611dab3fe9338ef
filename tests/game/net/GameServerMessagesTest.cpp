/*
 * Sends a player's game the messages of a game server and checks what the rest of the game hears
 * of them, what the match data holds afterwards and what is asked of the server in return. The
 * texts at the top are the raw material: one is a bare list of members that tests wrap in an
 * event, the others are whole messages. A Diary turns the network's events into short lines, which
 * pile up until they are taken. Most tests say something as the table, then compare the diary, the
 * match and the names of the requests, so whatever an earlier step left behind must be taken out
 * first.
 */
#include "game/data/TournamentData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/table/MatchData.h"
#include "tests/LogLines.h"
#include "tests/game/match/TableScene.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/net/Rubbish.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::UnorderedElementsAre;

namespace {

// A match of Ana and Bob, in which she has laid the first tile.
const std::string match =
    R"("message":"","players":[)"
    R"({"Id":"ana","bones":[{"values":[6,5]},{"values":[1,1]}],"firstName":"Ana","index":0,"statisticsPoints":10},)"
    R"({"Id":"bob","bones":[{"values":[6,4]},{"values":[3,2]}],"firstName":"Bob","index":1,"statisticsPoints":5}],)"
    R"("currentPlayerIndex":1,"boneyard":[{"values":[0,1]},{"values":[0,2]}],"tableIndex":0,)"
    R"("table":{"train":[{"bone":{"values":[6,6]},"parent":null,"parentDirection":0}],"spinnerFound":false},)"
    R"("pointsToWinAmount":100,"wager":100,"timer":30,"nowTurnBy":"bob","countdownSecondsPassed":0,"isNew":true,)"
    R"("gameWinnerId":"","roundWinnerId":"","isMatchFullyStarted":true,"difficulty":0)";

// Bob lays 6-4.
const std::string turn =
    R"({"event":"turn","index":1,"tableBone":{"bone":{"values":[6,4]},"parent":{"values":[6,6]},"parentDirection":0},)"
    R"("token":"","pointsAmount":0,"isLastTurn":false,"timer":2,"gainPoints":[0,0],"isBlock":false,"isDomino":false,)"
    R"("move":2,"tableInfo":{)" +
    match + "}}";

// A table in short form: tiles are bare pairs, and an entry of the train lists tile, parent and
// direction, with null for no parent. Ana's name is "l", which is also the key of her level, so
// turning short keys into long ones must leave the values alone.
const std::string shortTable =
    R"({"event":"gameTableInfo","ti":{"pl":[)"
    R"({"Id":"ana","bs":[[6,5],[1,1]],"fn":"l","i":0,"sp":10,"l":3},{"Id":"bob","bs":[[6,4]],"fn":"Bob","i":1,"sp":5}],)"
    R"("by":[[0,1]],"ta":{"train":[[[6,6],null,0],[[6,2],[6,6],1]],"spinnerFound":false},"po":100,"w":100,"tim":0,)"
    R"("ntb":"bob","new":false}})";

// Writes down what the game hears of the match.
struct Diary : Host {
    // In the order in which the events were raised, one line for each.
    std::vector<std::string> lines;

    explicit Diary(NetworkService& network) {
        network.OnMatchStart.Add(this, &Diary::Start);
        network.OnReplayMatchStarted.Add(this, &Diary::Replay);
        network.OnRoundStart.Add(this, &Diary::Round);
        network.OnTurnStart.Add(this, &Diary::TurnStart);
        network.OnTurn.Add(this, &Diary::Turn);
        network.OnBoneBoneyardPick.Add(this, &Diary::Pick);
        network.OnPass.Add(this, &Diary::Pass);
        network.OnMissedTurn.Add(this, &Diary::Miss);
        network.OnMatchEnd.Add(this, &Diary::End);
        network.OnIncomingMessage.Add(this, &Diary::Words);
        network.OnLeaverGotTableInfo.Add(this, &Diary::Table);
        network.OnPauseDeactivated.Add(this, &Diary::PauseOver);
        network.OnPlayerEntered.Add(this, &Diary::Sit);
        network.OnPlayerEnter.Add(this, &Diary::Enter);
        network.OnPlayerLeft.Add(this, &Diary::Leave);
        network.OnGameOver.Add(this, &Diary::GameOver);
        network.OnRoomNotFound.Add(this, &Diary::NoRoom);
        network.OnOpponentLeftRoomToEarly.Add(this, &Diary::NoOpponent);
        network.OnOversleptTwoTurns.Add(this, &Diary::Overslept);
        network.OnReplayRejected.Add(this, &Diary::Reject);
    }
    // Leaves an empty list behind, so no line is reported twice. Tests also call it just to throw
    // away what came before.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

private:
    void Start(bool, bool) { lines.push_back("match"); }
    void Replay() { lines.push_back("replay"); }
    void Round() { lines.push_back("round"); }
    void TurnStart(int seat) { lines.push_back("turn of " + std::to_string(seat)); }
    void Turn(const TurnDescription& move) { lines.push_back("tile " + move.tableBone.bone.ToString()); }
    void Pick(const Bone& bone) { lines.push_back("pick " + bone.ToString()); }
    void Pass() { lines.push_back("pass"); }
    void Miss() { lines.push_back("missed"); }
    void End(const std::string& winner, const std::vector<SimplePlayerInfo>& players) {
        lines.push_back(winner + " wins of " + std::to_string(players.size()));
    }
    void Words(const std::string& who, const std::string& what) { lines.push_back(who + ": " + what); }
    void Table() { lines.push_back("table"); }
    void PauseOver() { lines.push_back("pause over"); }
    // The place is the position in the list of the table's players, as the message of the first
    // test names no seats.
    void Sit(const SimplePlayerInfo& player, int place) {
        lines.push_back(player.FirstName() + " at " + std::to_string(place));
    }
    void Enter(const SimplePlayerInfo& player) { lines.push_back(player.FirstName() + " enters"); }
    void Leave(const SimplePlayerInfo& player) { lines.push_back(player.FirstName() + " leaves"); }
    void GameOver() { lines.push_back("game over"); }
    void NoRoom() { lines.push_back("no room"); }
    void NoOpponent() { lines.push_back("no opponent"); }
    void Overslept() { lines.push_back("overslept"); }
    void Reject(const std::string& userId) { lines.push_back(userId + " rejects"); }
};

class GameServerMessagesTest : public OnlinePlayer {
protected:
    // Brings the game to where a match is played online: the scene is open, the match counts as a
    // network game, the player has come to the table and the hub shows the game. Tests that need
    // the level itself set it up on their own, as some check what happens before it is ready.
    GameServerMessagesTest() {
        TableScene::Open(data, network);
        Set(data.Match().IsNetworkGame, true);
        ComeToTable();
        ShowHub(GameState::Game);
    }
    // The message travels over a connection, so it needs a moment before its effects can be
    // checked.
    void Say(const std::string& message) {
        table.Say(message);
        Wait(0.1);
    }
    // Returns everything noted since the last Take, not only what this message caused.
    std::vector<std::string> Hear(const std::string& message) {
        Say(message);
        return diary.Take();
    }
    // Gives the game time to send its requests, then takes their names off the table's list, so a
    // second call sees only newer ones. The "pi" messages come on their own and would upset exact
    // comparisons.
    std::vector<std::string> Asked() {
        Wait(0.7);
        std::vector<std::string> names = table.TakeNames();
        std::erase(names, "pi");
        return names;
    }

    // Built after the base class but before the constructor's body runs, so it already listens
    // when the player comes to the table.
    Diary diary{network};
};

}

TEST_F(GameServerMessagesTest, the_game_hears_how_the_match_goes_on) {
    struct Case {
        std::string message;
        std::vector<std::string> heard;
    };
    // Has no braces, because it serves both as an object of its own in playerEntered and as loose
    // members in playerLeft.
    const std::string player = R"("Id":"eve","firstName":"Eve","index":1)";
    // The cases share one match and build on each other. The first seats Ana and Bob, without whom
    // the turn of "bob" could not become seat 1. A turn of nobody, or of someone not at the table,
    // is not passed on, nor are events without their content or with an unknown name.
    for (const Case& at : {
             Case{R"({"event":"matchStart","roomId":"m2",)" + match + "}", {"match"}},
             Case{R"({"event":"turnStart","_id":"bob"})", {"turn of 1"}},
             Case{R"({"event":"turnStart"})", {}},
             Case{R"({"event":"turnStart","_id":"eve"})", {}},
             Case{turn, {"tile [6:4]"}},
             Case{R"({"event":"boneyardPick","bone":{"values":[0,1]}})", {"pick [0:1]"}},
             Case{R"({"event":"pass"})", {"pass"}},
             Case{R"({"event":"youMissed"})", {"missed"}},
             Case{R"({"event":"incomingMessage","userId":"bob","message":"\"Hi\""})", {"bob: \"Hi\""}},
             Case{R"({"event":"pause-off"})", {"pause over"}},
             Case{R"({"event":"playerEntered","player":{)" + player + "}}", {"Eve enters"}},
             Case{R"({"event":"playerLeft",)" + player + "}", {"Eve leaves"}},
             Case{R"({"tables":[{"players":[{"firstName":"Eve"},{"firstName":"Max"}],"index":0}]})",
                  {"Eve at 0", "Max at 1"}},
             Case{R"({"event":"tableInfo","tableInfo":{)" + match + "}}", {"table"}},
             Case{R"({"event":"roundStart",)" + match + "}", {"round"}},
             Case{R"({"event":"matchEnd","winnerId":"ana",)" + match + "}", {"ana wins of 2"}},
             Case{R"({"event":"matchEnd"})", {}},
             Case{R"({"event":"playerEntered"})", {}},
             Case{R"({"event":"playerLeft"})", {}},
             Case{R"({"event":"gameTableInfo"})", {}},
             Case{R"({"event":"something new"})", {}},
         }) {
        EXPECT_EQ(Hear(at.message), at.heard) << at.message;
    }
    // Set by the first case and kept through all the others, which name no room.
    EXPECT_EQ(data.Room().GetCurrentRoomId(), "m2");
}

TEST_F(GameServerMessagesTest, a_move_of_another_player_brings_the_whole_table) {
    Say(turn);
    const MatchData& now = data.Match();
    ASSERT_EQ(now.players.size(), 2u);
    EXPECT_EQ(now.players[1].FirstName(), "Bob");
    EXPECT_EQ(now.myPlayerIndex, 0);
    EXPECT_EQ(now.currentPlayerIndex, 1);
    // The table sent along with the move is still the one before it: Bob's 6-4 is not in the train
    // yet.
    EXPECT_EQ(now.table.Train().size(), 1u);
    EXPECT_EQ(now.boneyard.size(), 2u);
    EXPECT_EQ(now.gameWinnerId, "");

    // Lowers the goal to 10 points. The message still names no winner, but Ana has 10 and Bob 5,
    // so the game must find her by itself.
    Json last = Json::Parse(turn);
    Json info = last["tableInfo"];
    info.Set("pointsToWinAmount", 10);
    info.Set("timer", 0);
    // The changed part has to be put back, or the message would be printed with the old one.
    last.Set("tableInfo", info);
    Say(last.Print());
    EXPECT_EQ(now.gameWinnerId, "ana");
    EXPECT_EQ(now.timer, 30) << "as long as before";
}

// Taken over unchecked, each of these would hang the game or read beyond a list.
TEST_F(GameServerMessagesTest, a_move_that_cannot_be_changes_nothing_and_the_table_is_asked_for) {
    struct Case {
        const char* good;
        const char* bad;
    };
    // Each case swaps the first place where the good text occurs, so that text must be in the
    // message and long enough to hit the right spot: "index":1 alone would not show that the seat
    // of the move is meant and not Bob's own. The bad ones are a seat beyond the two players,
    // tiles that do not exist, a first tile that hangs on itself or on one not laid, and members
    // that are missing or of the wrong kind.
    for (const Case& at : {
             Case{R"("index":1,"tableBone")", R"("index":7,"tableBone")"},
             Case{R"("bone":{"values":[6,4]})", R"("bone":{"values":[6,9]})"},
             Case{R"("bone":{"values":[6,4]})", R"("bone":{"values":[6]})"},
             Case{R"("parent":null)", R"("parent":{"values":[6,6]})"},
             Case{R"("parent":null)", R"("parent":{"values":[3,3]})"},
             Case{R"("currentPlayerIndex":1)", R"("currentPlayerIndex":2)"},
             Case{R"("players":[)", R"("players":7,"x":[)"},
             Case{R"("statisticsPoints":10)", R"("statisticsPoints":"ten")"},
             Case{R"("tableInfo")", R"("info")"},
         }) {
        // Starts each case from the same sound match, since the case before has left the game
        // waiting for a table, with its requests sent. Without this clearing, the checks below
        // could pass on the traces of that case.
        Say(R"({"event":"roundStart",)" + match + "}");
        Asked();
        network.DeactivateAwaitingTableInfo();
        diary.Take();
        const std::string before = data.Match().ToString();
        std::string message = turn;
        message.replace(message.find(at.good), std::string(at.good).size(), at.bad);
        // Collects from here on, so it has to come right before the message.
        const LogLines log;
        EXPECT_THAT(Hear(message), IsEmpty()) << at.bad;
        EXPECT_THAT(log.lines, Contains(HasSubstr("makes no sense"))) << at.bad;
        // The whole match is compared as text, so a message that was taken over halfway is noticed
        // too.
        EXPECT_EQ(data.Match().ToString(), before) << at.bad;
        EXPECT_THAT(Asked(), ElementsAre("play", "continueMatch")) << at.bad;
        EXPECT_TRUE(network.IsAwaitingTableInfo()) << at.bad;
    }
}

TEST_F(GameServerMessagesTest, a_match_without_the_player_is_not_his) {
    // Neither Ana nor Bob has this id. The seat 3 stands for one left over from before, which must
    // not be used on a list of two.
    data.User().userId = "eve";
    data.Match().myPlayerIndex = 3;
    EXPECT_THAT(Hear(turn), IsEmpty());
    EXPECT_THAT(data.Match().players, IsEmpty());
}

TEST_F(GameServerMessagesTest, who_has_lost_step_takes_no_move_before_he_knows_the_table) {
    const Ref<Level> level = Level::I;
    // The level must be set up before the table arrives, or the table would not be taken over, as
    // the next test shows.
    level->InitLevel();
    level->IsReconnecting = true;
    network.ActivateTableInfoAwaiting();
    network.needToAwaitRoundStart = true; // left over from a match against bots
    // While the table is awaited, moves, turns and missed turns are dropped without a line in the
    // diary.
    EXPECT_THAT(Hear(turn), IsEmpty());
    EXPECT_THAT(Hear(R"({"event":"turnStart","_id":"bob"})"), IsEmpty());
    EXPECT_THAT(Hear(R"({"event":"youMissed"})"), IsEmpty());

    // The full table ends the waiting and puts back all that belonged to it: both flags of the
    // network, that of the level, and the cover over the screen.
    Say(shortTable);
    EXPECT_FALSE(network.IsAwaitingTableInfo());
    EXPECT_FALSE(network.needToAwaitRoundStart);
    EXPECT_FALSE(level->IsReconnecting);
    EXPECT_FALSE(cover.isShown);
    EXPECT_EQ(level->Players.size(), 2u);
    const MatchData& now = data.Match();
    ASSERT_EQ(now.players.size(), 2u);
    EXPECT_EQ(now.players[0].FirstName(), "l") << "only the members' names are short";
    EXPECT_EQ(now.players[0].level, 3);
    EXPECT_THAT(now.players[0].bones, UnorderedElementsAre(Bone(6, 5), Bone(1, 1)));
    EXPECT_EQ(now.boneyard, (std::vector<Bone>{{0, 1}}));
    ASSERT_EQ(now.table.Train().size(), 2u);
    EXPECT_FALSE(now.table.Train()[0].HasParent());
    EXPECT_EQ(now.table.Train()[1], TableBoneDescription({6, 2}, {6, 6}, Direction::Left));
    // The short message gives no index of the current player, only "ntb" with Bob's id, so the
    // seat is looked up among the players.
    EXPECT_EQ(now.currentPlayerIndex, 1);
    // Turns are heard again as soon as the table is known.
    EXPECT_THAT(Hear(R"({"event":"turnStart","_id":"ana"})"), ElementsAre("turn of 0"));
}

TEST_F(GameServerMessagesTest, a_table_that_comes_before_its_scene_is_asked_for_again) {
    network.ActivateTableInfoAwaiting();
    // The level has not been set up, so the table is not kept and the waiting goes on.
    Say(shortTable);
    EXPECT_TRUE(network.IsAwaitingTableInfo());
    EXPECT_THAT(data.Match().players, IsEmpty());
    // Throws away the requests made so far; what is found next was sent after the level was set
    // up.
    Asked();
    Level::I->InitLevel();
    EXPECT_THAT(Asked(), ElementsAre("play", "continueMatch"));
    Say(shortTable);
    EXPECT_FALSE(network.IsAwaitingTableInfo());
    EXPECT_EQ(data.Match().players.size(), 2u);
}

// The message that said so has gone down with a line.
TEST_F(GameServerMessagesTest, the_table_tells_that_the_next_round_has_begun_and_how_the_last_one_ended) {
    Level::I->InitLevel();
    network.ActivateTableInfoAwaiting();
    Say(shortTable);
    // Slips a round's number and its winner into the short table, and tells whether the message
    // wiped out the 25 points put there beforehand. Points back at 0 are the sign that the game
    // has moved on to a new state of the round.
    const auto tellTable = [this](int round, const char* roundWinner) {
        std::string message = shortTable;
        // The closing quote in the search text matters: the insertion has to land right before a
        // whole key, to keep the message valid.
        message.insert(message.find(R"("tim")"),
                       fmt::format(R"("rwId":"{}","roundNumber":{},)", roundWinner, round));
        data.Match().players[0].roundPoints = 25;
        Say(message);
        return data.Match().players[0].roundPoints == 0;
    };
    EXPECT_FALSE(tellTable(1, "")) << "he has not lost step";
    // The game is not waiting for a table here; the higher number alone shows that a round was
    // missed.
    EXPECT_TRUE(tellTable(2, ""));
    EXPECT_EQ(data.Match().roundNumber, 2);

    network.ActivateTableInfoAwaiting();
    // The number is the same as before, but the winner is new to the game, and that counts as
    // news.
    EXPECT_TRUE(tellTable(2, "bob")) << "he does not know yet that it is over";
    network.ActivateTableInfoAwaiting();
    // The same winner told a second time is no news, so the points stay, yet the table still ends
    // the waiting.
    EXPECT_FALSE(tellTable(2, "bob")) << "he looks at the open hands";
    EXPECT_FALSE(network.IsAwaitingTableInfo());
    EXPECT_FALSE(cover.isShown);
}

// Cut off as a match begins or ends, he is told that in place of the table.
TEST_F(GameServerMessagesTest, who_hears_how_the_match_starts_or_ends_waits_for_no_table) {
    network.ActivateTableInfoAwaiting();
    Say(R"({"event":"matchStart",)" + match + "}");
    EXPECT_TRUE(network.IsAwaitingTableInfo()) << "his seat is not there yet";

    // Now there are seats for two, which is what the first message lacked.
    Level::I->SetUpLevel(2);
    // Both texts are beginnings without a closing brace; the match and the brace are added below.
    // The waiting is switched on again for each, as the first one ends it.
    for (const char* news : {R"({"event":"matchStart",)", R"({"event":"matchEnd","winnerId":"ana",)"}) {
        network.ActivateTableInfoAwaiting();
        Say(news + match + "}");
        EXPECT_FALSE(network.IsAwaitingTableInfo()) << news;
        EXPECT_FALSE(cover.isShown) << news;
    }
}

TEST_F(GameServerMessagesTest, a_match_ends_early_for_a_reason_that_the_player_learns) {
    struct Case {
        int code;
        const char* reason;
    };
    ExpectError("Missing object: Ref<GameStateMachine>"); // here is no menu to which a dialog could lead him
    for (const Case& at : {Case{113, "overslept"}, Case{128, "no room"}, Case{129, "no opponent"}}) {
        // Back to the game for each code, because the case before ended in the main menu. At the
        // table a message about another room is ignored, and one about his own ends the game
        // before the reason is told.
        ShowHub(GameState::Game);
        EXPECT_THAT(Hear(fmt::format(R"({{"code":{},"roomId":"another"}})", at.code)), IsEmpty());
        EXPECT_THAT(Hear(fmt::format(R"({{"code":{},"roomId":"m1"}})", at.code)),
                    ElementsAre("game over", at.reason));
        // In the menu no match is running, so only the reason is heard, without "game over". The
        // challenge he was waiting in is forgotten, so that its room is not entered again.
        ShowHub(GameState::MainMenu);
        data.Challenge().roomId = "m1";
        EXPECT_THAT(Hear(fmt::format(R"({{"code":{}}})", at.code)), ElementsAre(at.reason));
        EXPECT_EQ(data.Challenge().roomId, "");
    }
}

// What a player is told who comes to a room, or back to it.
TEST_F(GameServerMessagesTest, who_was_cut_off_returns_to_his_match) {
    EXPECT_THAT(Asked(), IsEmpty());
    Say(R"({"code":131,"isPaused":false})");
    EXPECT_THAT(Asked(), ElementsAre("play")) << "he was not cut off";

    // Breaks the connection from the server's side; the wait leaves the game time to come back by
    // itself.
    table.guest->Drop();
    Wait(1.5);
    Say(R"({"code":131,"isPaused":false})");
    EXPECT_THAT(Asked(), ElementsAre("play", "continueMatch"));
    EXPECT_TRUE(network.IsAwaitingTableInfo());

    network.DeactivateAwaitingTableInfo();
    // The match needs players and seats before the ways of coming back to it can be told apart.
    data.Match().players.resize(2);
    Level::I->SetUpLevel(2);
    // The table is asked for both times, but only without a winner does the game hold back until
    // it comes. Once the round is over there are no moves that could be missed.
    for (const std::string winner : {"", "ana"}) {
        data.Match().roundWinnerId = winner;
        Say(R"({"code":131,"isPaused":true})");
        EXPECT_THAT(Asked(), ElementsAre("play", "continueMatch"));
        EXPECT_EQ(network.IsAwaitingTableInfo(), winner.empty()) << "only the round's end can be missed";
        network.DeactivateAwaitingTableInfo();
    }

    // Still the player who was cut off before, but the hub shows the search for an opponent, so
    // there is nothing to continue.
    ShowHub(GameState::MatchMaking);
    Say(R"({"code":131,"isPaused":false})");
    EXPECT_THAT(Asked(), ElementsAre("play")) << "there is no match yet";

    // This flag outweighs the rest: instead of joining again, the game asks the server to close
    // the connection.
    network.goOfflineAfterGameMiss = true;
    Say(R"({"code":131,"isPaused":false})");
    EXPECT_THAT(Asked(), ElementsAre("closeMe")) << "he plays on without the server";
}

TEST_F(GameServerMessagesTest, a_room_that_is_gone_leads_back_to_the_menu) {
    network.ActivateTableInfoAwaiting();
    Say(R"({"code":130})");
    EXPECT_FALSE(network.IsAwaitingTableInfo());
    EXPECT_FALSE(table.guest);
    // Far longer than the 1.5 s in which a dropped player is back in the test above, so a count
    // that stays at 1 means that he does not try again.
    Wait(5);
    EXPECT_EQ(table.guests, 1);
}

TEST_F(GameServerMessagesTest, rubbish_in_any_member_is_one_line_in_the_log_and_changes_nothing) {
    table.replies["play"] = Json::Parse(R"({"code":1})");
    // Gives the match its players first, so that the comparison below has something that rubbish
    // could spoil.
    Say(R"({"event":"roundStart",)" + match + "}");
    diary.Take();
    for (const std::string& message : {
             turn,
             std::string(R"({"event":"turnStart","_id":"bob"})"),
             std::string(R"({"event":"boneyardPick","bone":{"values":[0,1]}})"),
             std::string(R"({"event":"incomingMessage","userId":"bob","message":"Hi"})"),
             std::string(R"({"event":"playerEntered","player":{"Id":"bob","firstName":"Bob","index":1}})"),
             std::string(R"({"event":"playerLeft","Id":"bob","firstName":"Bob","index":1,"vip":true})"),
             std::string(R"({"code":113,"roomId":"m1"})"),
             std::string(R"({"code":131,"isPaused":false})"),
             std::string(R"({"tables":[{"players":[{"firstName":"Eve"}],"index":0}]})"),
         }) {
        // Each sound message is turned into a series of spoilt ones, and the match has to come
        // through all of them in a row without being set up anew.
        for (const std::string& rubbish : Rubbish::In(message)) {
            const std::string before = data.Match().ToString();
            const LogLines log;
            // Does not go through Say, which would wait 0.1 s for each of the many messages; one
            // short frame is enough for them to arrive.
            table.Say(rubbish);
            Frames::Run(0.01);
            // Exactly one line: none would hide the fault of the server, and several would mean
            // that the message was handled further after it had been rejected.
            EXPECT_EQ(std::ranges::count_if(
                          log.lines,
                          [](const std::string& line) { return line.find("makes no sense") != line.npos; }),
                      1)
                << rubbish;
            EXPECT_THAT(diary.Take(), IsEmpty()) << rubbish;
            EXPECT_EQ(data.Match().ToString(), before) << rubbish;
        }
    }
    // After all the rubbish a proper move is still taken, and over the first connection, as the
    // count of guests shows.
    EXPECT_THAT(Hear(turn), ElementsAre("tile [6:4]")) << "the match goes on";
    EXPECT_EQ(table.guests, 1);
}

TEST_F(GameServerMessagesTest, another_match_against_the_same_opponent_begins_at_the_same_table) {
    // With this set, the same message that is heard as "match" in the first test is heard as
    // "replay".
    Set(data.Match().IsRevenge(), true);
    EXPECT_THAT(Hear(R"({"event":"matchStart",)" + match + "}"), ElementsAre("replay"));
    // Leaves the level time to deal before its players are counted; the two at the table must stay
    // two.
    Wait(0.5);
    EXPECT_EQ(data.Match().players[1].FirstName(), "Bob") << "nobody else is dealt to";
    EXPECT_EQ(Level::I->Players.size(), 2u);
}

TEST_F(GameServerMessagesTest, a_match_of_a_tournament_begins_and_ends_with_its_tables) {
    // Has to come before the tables do. Outside a tournament the same kind of message is told at
    // once as players taking their places, as in the first test.
    MatchStartConfig::Tournament({}).Begin(data);
    Say(R"({"tables":[{"players":[{"firstName":"Eve"}],"index":0}]})");
    EXPECT_THAT(diary.Take(), IsEmpty()) << "the tables are kept for their screen";
    Say(R"({"event":"matchStart",)" + match + "}");
    // Time beyond that in Say, so that a second start or a late line about the tables would show
    // up in the diary.
    Wait(0.2);
    EXPECT_THAT(diary.Take(), ElementsAre("match"));
    EXPECT_TRUE(data.Tournament().IsTournamentInitialized);
}

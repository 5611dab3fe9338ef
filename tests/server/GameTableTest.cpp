/*
 * Plays whole domino matches against a running server, with scripted players as its clients, and
 * checks seats, chips and pushes from the choice of a room to the rematch. A test makes guests,
 * lets them choose a room and waits for a named push, which marks the phase in which it then acts.
 * What a player has heard is read from his stored pushes, so a wait comes before the read, and the
 * pushes are cleared where an older one of the same name would end the wait too soon. The fixture
 * holds the shared steps, and ByteLine is a raw socket for frames of bytes.
 */
#include "tests/LogLines.h"
#include "tests/game/net/Rubbish.h"
#include "tests/server/ServerTest.h"

#include <algorithm>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {

using Players = std::vector<Own<ScriptedPlayer>>;

// A player's line to a table, over which he sends bytes where others send texts.
class ByteLine {
public:
    // Connects and asks for the upgrade to a WebSocket, with the seat named in the "game" header.
    // The answer is not read, so the caller has to give the server a moment before the first Send.
    ByteLine(int port, const Json& place) {
        const sockaddr_in address{.sin_family = AF_INET,
                                  .sin_port = htons(static_cast<std::uint16_t>(port)),
                                  .sin_addr = {htonl(INADDR_LOOPBACK)}};
        const int isOn = 1;
        // Small writes go out at once instead of being held back to be joined with later ones.
        setsockopt(line, IPPROTO_TCP, TCP_NODELAY, &isOn, sizeof(isOn));
        connect(line, reinterpret_cast<const sockaddr*>(&address), sizeof(address));
        Write(fmt::format("GET / HTTP/1.1\r\nHost: 127.0.0.1\r\nUpgrade: websocket\r\nConnection: Upgrade\r\n"
                          "Sec-WebSocket-Version: 13\r\nSec-WebSocket-Key: AAAAAAAAAAAAAAAAAAAAAA==\r\n"
                          "game: {}\r\n\r\n",
                          place.Print()));
    }
    ~ByteLine() { close(line); }
    // The destructor closes the descriptor, so a copy would close it a second time.
    ByteLine(const ByteLine&) = delete;
    ByteLine& operator=(const ByteLine&) = delete;

    // Sends one complete, masked binary frame. The length has to fit into two bytes, so a text may
    // have at most 65535 bytes.
    void Send(std::string text) const {
        constexpr std::size_t shortest = 126; // that has its length in two bytes
        // Shorter texts would need the one-byte form of the length. Spaces after a JSON value mean
        // nothing, so a text of 80 bytes can grow to 126 and one head serves for all sizes.
        text.resize(std::max(text.size(), shortest), ' ');
        // 0x82 is a final frame of binary data. 0xFE is the mask bit together with 126, which says
        // that the length follows in two bytes.
        std::string head = "\x82\xFE";
        // The high byte comes first: a text of 300 bytes gives 1 and 44, the shortest one 0 and
        // 126.
        head += static_cast<char>(text.size() / 256);
        head += static_cast<char>(text.size() % 256);
        Write(head + std::string(4, '\0') + text); // with a mask that changes nothing
    }

private:
    void Write(const std::string& bytes) const { send(line, bytes.data(), bytes.size(), 0); }

    // Opened before the body of the constructor runs, which already sets options on it and
    // connects it.
    const int line = socket(AF_INET, SOCK_STREAM, 0);
};

// Fixture for tests at a table. A player has two lines: Ask goes over the main one, which he also
// has in the menu, and AskGame over the one that his game opens to the table.
class GameTableTest : public ServerTest {
protected:
    static constexpr int startChips = 250;
    static constexpr int prizeOfTwo = 180;

    GameTableTest() {
        using namespace std::chrono;
        Clock::SetUtc(sys_days{year{2026} / 3 / 17}); // when no match brings more than usual
    }

    Players Guests(int count) {
        Players players;
        for (int i = 0; i < count; ++i) players.push_back(Guest(fmt::format("Player{}", i)));
        return players;
    }
    // The flag is set before they choose a room, so they make no move of their own from the first
    // turn on, and a test can act in their place.
    Players IdleGuests(int count) {
        Players players = Guests(count);
        for (const auto& player : players) player->isIdle = true;
        return players;
    }
    // The table of two is there, with everybody at it.
    Players SitDown() { return SitDown(Guests(2)); }
    // Needs two players who are not seated yet, and hands them back once both have heard of the
    // first turn. The check is an EXPECT because an ASSERT cannot stand in a function that returns
    // a value.
    static Players SitDown(Players players) {
        for (const auto& player : players) Choose(*player, roomForTwo);
        EXPECT_TRUE(WaitForAll(players, "turnStart", 10));
        EXPECT_EQ(players[0]->room["roomId"].Text(), players[1]->room["roomId"].Text());
        return players;
    }

    // Where his game would go after a new start.
    static std::string RoomOf(ScriptedPlayer& player) { return Ask(player, "profile")["roomId"].Text(); }
    // The code of the answer.
    static std::int64_t ClaimRefund(ScriptedPlayer& player) {
        const Json claim =
            Json::Object().Add("type", "dominoChips").Add("amount", 5000).Add("reason", "matchResultRefund");
        return Ask(player, "winThing", claim)["code"].Whole(-1);
    }

    static bool WaitFor(const ScriptedPlayer& player, std::string_view what, double seconds) {
        return WaitUntil(seconds, [&] { return player.HasHeard(what); });
    }
    static bool WaitForAll(const Players& players, std::string_view what, double seconds) {
        return WaitUntil(seconds, [&] {
            return std::ranges::all_of(players, [=](const auto& player) { return player->HasHeard(what); });
        });
    }
    // After one match in a room.
    static void ExpectPaid(ScriptedPlayer& player, int prize) {
        const bool hasWon = player.Heard("matchEnd")["winnerId"].Text() == player.id;
        const Json profile = Ask(player, "profile");
        EXPECT_EQ(Chips(player), startChips - wager + (hasWon ? prize : 0));
        EXPECT_EQ(profile["gamesAmount"]["wins"].Whole(), hasWon ? 1 : 0);
        EXPECT_EQ(profile["gamesAmount"]["total"].Whole(), 1);
        EXPECT_EQ(profile["xpAmount"].Whole(), hasWon ? 100 : 25);
        // The seat is given up with the end of the match, even while his game is still at the
        // table.
        EXPECT_EQ(profile["roomId"].Text(), "");
    }

    // Works for two players who have both sat down: whoever is not the first must be the second.
    // The reference lives as long as the players do.
    static ScriptedPlayer& Current(const Players& players) {
        const std::string current = players[0]->Heard("turnStart")["_id"].Text();
        return players[0]->id == current ? *players[0] : *players[1];
    }
    static ScriptedPlayer& Other(const Players& players) {
        return &Current(players) == players[0].get() ? *players[1] : *players[0];
    }
    // Asks to lay a tile, with the player's own token in the move. A reply with a "message" means
    // that the move was ignored, and one without it that the tile was laid, which is what the
    // callers check.
    static Json Put(ScriptedPlayer& player, const TableBoneDescription& placement) {
        TurnDescription move(TurnDescription::Move::Turn, placement);
        move.token = player.token;
        return AskGame(player, "putBone", Json::From(move));
    }
};

}

TEST_F(GameTableTest, matches_are_played_to_their_end_and_paid) {
    struct Case {
        const char* room;
        int players;
        int prize;
    };
    // The prize depends on the room and not on the number of guests, since the seats that stay
    // free are filled: one guest or four, a room for four pays 360.
    constexpr Case cases[] = {{roomForTwo, 1, prizeOfTwo},
                              {roomForTwo, 2, prizeOfTwo},
                              {roomForFour, 1, 360},
                              {roomForFour, 4, 360}};
    for (const auto& [room, count, prize] : cases) {
        SCOPED_TRACE(testing::Message() << count << " players in " << room);
        const Players players = Guests(count);
        for (const auto& player : players) Choose(*player, room);
        ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
        for (const auto& player : players) {
            // Shows that he has played himself and has not just sat there until the match was
            // over.
            EXPECT_GT(player->moves, 3);
            ExpectPaid(*player, prize);
        }
    }
}

TEST_F(GameTableTest, what_is_against_the_rules_changes_nothing) {
    // Idle players leave the turn where it is, so that all the wrong moves meet the same empty
    // table.
    const Players players = SitDown(IdleGuests(2));
    ScriptedPlayer& current = Current(players);
    ScriptedPlayer& other = Other(players);
    // The match as the current player's game knows it. It also holds the boneyard and the other
    // hand, from which the wrong moves are taken.
    const MatchData& match = current.match;
    const SimplePlayerInfo& hand = match.players[current.match.myPlayerIndex];
    // Not valid if the hand has no double.
    const Bone highest = hand.GetMaxDouble();
    // Some other tile of the hand. With 6-6 as the highest double it may be 3-3 or 2-5, and
    // neither may open the match.
    const Bone second = *std::ranges::find_if(hand.bones, [&](const Bone& bone) { return bone != highest; });

    struct Case {
        std::string_view why;
        ScriptedPlayer& player;
        TableBoneDescription move;
    };
    std::vector<Case> moves = {
        {"not in the hand", current, match.boneyard[0]},
        {"of the other hand", current, match.players[other.match.myPlayerIndex].bones[0]},
        {"none of the set", current, {{7, 7}}},
        {"hangs on nothing", current, {hand.bones[0], match.boneyard[0], Direction::Top}},
        {"not his turn", other, match.players[other.match.myPlayerIndex].bones[0]},
    };
    // Without a double any tile may open, so this move would be a good one then and would spoil
    // the rest of the test.
    if (highest.IsValid()) moves.push_back({"not the highest double", current, second});
    for (const auto& [why, player, move] : moves) {
        SCOPED_TRACE(why);
        // The table that is looked at below has to be one that was sent after this move.
        player.pushes.clear();
        const Json reply = Put(player, move);
        // A wrong move is no error to the game: the code is 0 and just the message tells that
        // nothing was done.
        EXPECT_EQ(reply["code"].Whole(-1), 0);
        EXPECT_EQ(reply["message"].Text(), "response to putBone. This putBone ignored");
        Wait(0.1);
        // The push comes with shortened keys, and Expand gives back the long ones that are read
        // here.
        const Json table = ShortGameTableInfoServerResponseParser::Expand(player.Heard("gameTableInfo"));
        EXPECT_TRUE(table["tableInfo"]["table"]["train"].Elements().empty());
        EXPECT_EQ(table["tableInfo"]["nowTurnBy"].Text(), current.id);
    }

    // Unlike a wrong move, these requests are refused with code 1: drawing and passing while a
    // tile fits, making up points, asking for a rematch during the match, and coming with the
    // token of another player.
    const Json drawn = Json::Object().Add("bone", Json::From(match.boneyard[0]));
    EXPECT_EQ(AskGame(current, "boneyardPick", drawn)["code"].Whole(), 1) << "a tile of the hand fits";
    EXPECT_EQ(AskGame(current, "pass")["code"].Whole(), 1);
    EXPECT_EQ(AskGame(current, "addPoints", Json::Object().Add("pointsAmount", 10))["code"].Whole(), 1);
    EXPECT_EQ(AskGame(current, "proposeRematch")["code"].Whole(), 1);
    EXPECT_EQ(AskGame(current, "play", Json::Object().Add("token", other.token))["code"].Whole(), 1);

    other.pushes.clear();
    // After all that was refused, the right move still goes through and the other player hears of
    // it. So the turn was neither lost nor passed on.
    EXPECT_FALSE(Put(current, highest.IsValid() ? highest : second).Has("message"));
    EXPECT_TRUE(WaitFor(other, "turn", 1));
}

// Each request of a game with something else in each of its members, while it is its turn.
TEST_F(GameTableTest, rubbish_at_the_table_stops_nothing) {
    const Players players = SitDown(IdleGuests(2));
    ScriptedPlayer& current = Current(players);
    ScriptedPlayer& other = Other(players);
    // No hand holds 7-7, so even where the spoiled member does not matter the move cannot be
    // played and the turn stays where it is.
    TurnDescription move(TurnDescription::Move::Turn, {{7, 7}, {6, 7}, Direction::Top});
    move.token = current.token;
    const std::pair<std::string_view, std::string> requests[] = {
        {"play", R"({"adViews":9999})"},
        {"putBone", Json::Write(move)},
        {"boneyardPick", R"({"bone":{"values":[7,7]}})"},
        {"pass", Json::Write(TurnDescription(4))},
        {"sendMessage", R"({"userId":"u","message":"table-talk.00"})"},
        {"addPoints", R"({"pointsAmount":10})"},
        {"gameLeave", R"({"leftForever":0,"when":"x","roomId":"r"})"},
    };
    other.pushes.clear();
    for (const auto& [name, body] : requests) {
        for (const std::string& spoiled : Rubbish::In(body)) {
            SCOPED_TRACE(fmt::format("{} {}", name, spoiled));
            // Made anew for each request, so that the lines are counted for this one alone. One
            // line may be written about it, but not more.
            const LogLines log;
            AskGame(current, name, Json::Parse(spoiled));
            EXPECT_LE(log.lines.size(), 1);
        }
    }
    // A chat request may stay good enough to be passed on. Anything else would mean that rubbish
    // has changed the match.
    for (const Json& push : other.pushes) EXPECT_EQ(push["event"].Text(), "incomingMessage");
    // The table must still take an honest move: the highest double if there is one, or else any
    // tile, as nothing lies there yet.
    const Bone highest = current.match.MyPlayerInfo().GetMaxDouble();
    EXPECT_FALSE(
        Put(current, highest.IsValid() ? highest : current.match.MyPlayerInfo().bones[0]).Has("message"));
}

TEST_F(GameTableTest, who_misses_two_turns_loses_his_seat_to_a_bot) {
    const Players players = Guests(2);
    players[0]->isIdle = true;
    for (const auto& player : players) Choose(*player, roomForTwo);
    ASSERT_TRUE(WaitFor(*players[0], "youMissed", 120));
    // One missed turn costs him nothing yet. The seat goes with the second one.
    EXPECT_FALSE(players[1]->HasHeard("playerLeft"));
    ASSERT_TRUE(WaitFor(*players[0], "113", 120));
    EXPECT_EQ(players[1]->Heard("playerLeft")["Id"].Text(), players[0]->id);
    EXPECT_EQ(Ask(*players[0], "profile")["gamesAmount"]["forfeits"].Whole(), 1);
    EXPECT_EQ(Ask(*players[0], "profile")["roomId"].Text(), "");

    ASSERT_TRUE(WaitFor(*players[1], "matchEnd", 3000));
    // The bot in the other seat changes nothing for the one who stayed: he is paid or not as after
    // any match for two.
    ExpectPaid(*players[1], prizeOfTwo);
    // The stake is lost, whatever the bot makes of his hand.
    EXPECT_EQ(Chips(*players[0]), startChips - wager);
}

TEST_F(GameTableTest, who_has_gone_to_the_menu_hears_there_what_his_match_has_brought) {
    const Players players = SitDown();
    ScriptedPlayer& player = *players[0];
    player.game.reset();
    // A profile that came earlier must not end the wait. The one that counts comes over the main
    // line when the match is over, as his game is closed.
    player.pushes.clear();
    ASSERT_TRUE(WaitFor(player, "profile", 300));
    EXPECT_EQ(player.Heard("profile")["gamesAmount"]["total"].Whole(), 1);
    EXPECT_EQ(player.Heard("profile")["token"].Text(), player.token);
    EXPECT_EQ(player.Heard("profile")["roomId"].Text(), "");
}

// He is back just before.
TEST_F(GameTableTest, the_next_round_comes_for_a_player_whose_last_tile_is_laid_for_him) {
    Own<ScriptedPlayer> player;
    // Looks for a rare moment: he has one tile left, it fits, and he misses the turn. If the round
    // goes another way, a new guest tries it in a new match.
    do {
        player = Guest("Ana");
        Choose(*player, roomForTwo);
        ASSERT_TRUE(WaitFor(*player, "turnStart", 30));
        WaitUntil(300, [&] { return player->match.MyPlayerInfo().bones.size() == 1; });
        player->pushes.clear();
        // Set no sooner than now, because he has to play down to his last tile himself. From here
        // on the test speaks for him.
        player->isIdle = player->isLoading = true;
    } while (!WaitFor(*player, "youMissed", 60) || !player->match.CanPlay());
    // Back at the table, he has to say both that he is here and that he is ready for the next
    // round.
    AskGame(*player, "play");
    AskGame(*player, "continueMatch");
    EXPECT_TRUE(
        WaitUntil(30, [&] { return player->HasHeard("roundStart") || player->HasHeard("matchEnd"); }));
    // The tile that was laid for him emptied his hand, so the round is his although he missed the
    // turn.
    EXPECT_EQ(player->Heard("gameTableInfo")["ti"]["rwId"].Text(), player->id);
}

TEST_F(GameTableTest, who_has_seen_his_tiles_loses_his_stake_when_he_leaves_and_the_others_do_not) {
    const Players players = Guests(2);
    // The order matters: leaving before the tiles are seen gives the stakes back, so the second
    // pass begins with startChips again.
    for (const bool hasSeen : {false, true}) {
        players[0]->isLoading = true;
        for (const auto& player : players) {
            player->pushes.clear();
            Choose(*player, roomForTwo);
        }
        ASSERT_TRUE(WaitForAll(players, hasSeen ? "matchStart" : "roomInfo", 10));
        // The stake is already taken when the room is announced, and not when the match starts.
        EXPECT_EQ(Chips(*players[1]), startChips - wager);
        Ask(*players[0], "matchmakingLeave", Json::Object().Add("leftForever", 1).Add("when", "x"));
        if (hasSeen) {
            EXPECT_TRUE(WaitFor(*players[1], "129", 1));
            // The table is closed by now, so a request that comes late gets an answer instead of
            // silence.
            EXPECT_EQ(AskGame(*players[1], "play")["code"].Whole(), 130) << "if that was on its way";
        }
        EXPECT_EQ(Chips(*players[0]), hasSeen ? startChips - wager : startChips);
        EXPECT_EQ(Chips(*players[1]), startChips);
    }
    // Two leaves but one forfeit, as the first came before the tiles were seen.
    EXPECT_EQ(Ask(*players[0], "profile")["gamesAmount"]["forfeits"].Whole(), 1);
    ClaimRefund(*players[0]);
    // The whole stake was taken and half of it has come back: -wager + wager / 2.
    EXPECT_EQ(Chips(*players[0]), startChips - wager / 2);
    players[1]->OpenGame();
    EXPECT_TRUE(WaitFor(*players[1], "130", 1)) << "the table is gone";
    players[1]->AskGame("closeMe");
    EXPECT_TRUE(WaitUntil(1, [&] { return !players[1]->game->IsOpen(); })) << "and his game may go too";
}

TEST_F(GameTableTest, who_says_that_he_comes_as_the_table_closes_is_told_so) {
    const Players players = Guests(2);
    server->tableMischief.delay = 1; // until he hears that he may
    for (const auto& player : players) Choose(*player, roomForTwo);
    // His second line is the one of his game. It is open, but what he says over it is still held
    // back, and in that gap the other one leaves.
    ASSERT_TRUE(WaitUntil(10, [&] { return server->LinesOf(players[1]->id).size() == 2; }));
    Ask(*players[0], "matchmakingLeave");
    EXPECT_TRUE(WaitUntil(5, [&] {
        // His game said that it was there when the table had already closed. It must get an answer
        // all the same, or it would wait for a match that never comes.
        return std::ranges::any_of(players[1]->replies,
                                   [](const Json& reply) { return reply["code"].Whole() == 130; });
    }));
}

TEST_F(GameTableTest, a_seat_is_known_from_the_tables_opening_until_it_is_gone) {
    struct Case {
        std::string_view end;
        const char* until; // the other one has heard of it
        bool isOverForBoth;
    };
    // A leave before the match starts ends the table for both. Once turns are being played, the
    // other one plays on and keeps his room.
    constexpr Case cases[] = {{"he leaves", "roomIsReady", true},
                              {"he is late", "turnStart", false},
                              {"he leaves", "turnStart", false},
                              {"it is over", "matchEnd", true}};
    for (const auto& [end, until, isOverForBoth] : cases) {
        SCOPED_TRACE(testing::Message() << end << ", " << until);
        const Players players = Guests(2);
        for (const auto& player : players) Choose(*player, roomForTwo);
        ASSERT_TRUE(WaitForAll(players, "roomInfo", 10));
        const std::string room = players[0]->room["roomId"].Text();
        for (const auto& player : players) EXPECT_EQ(RoomOf(*player), room);
        // He has to be gone before the table calls him, and stays away until the other one is at
        // his first turn. By then his seat is taken.
        if (end == "he is late") players[0]->main.reset();
        ASSERT_TRUE(WaitFor(*players[1], until, 3000));
        if (end == "he leaves") Ask(*players[0], "matchmakingLeave");
        if (end == "he is late") players[0]->OpenMain();
        // RoomOf asks over the main line, which may have been opened just now.
        ASSERT_TRUE(WaitUntil(5, [&] { return players[0]->main->IsOpen(); }));
        EXPECT_EQ(RoomOf(*players[0]), "");
        EXPECT_EQ(RoomOf(*players[1]), isOverForBoth ? "" : room);
    }
}

TEST_F(GameTableTest, a_table_that_is_lost_with_a_part_of_the_servers_file_holds_nobody) {
    const Players players = SitDown();
    Stop();
    // The server is stopped, so nobody else works on its files. The store is a temporary that is
    // gone at the end of this line, before the server opens them again.
    ServerStore(folder.path / "server").tables.Remove(players[0]->room["roomId"].Text());
    Restart();
    players[0]->OpenMain();
    ASSERT_TRUE(WaitUntil(5, [&] { return players[0]->main->IsOpen(); }));
    // The profile must not name a room that no longer exists, or his game would go there after
    // each start.
    EXPECT_EQ(RoomOf(*players[0]), "");
}

TEST_F(GameTableTest, nobody_sees_the_tiles_before_the_match_starts) {
    const Players players = Guests(2);
    for (const auto& player : players) Choose(*player, roomForTwo);
    ASSERT_TRUE(WaitForAll(players, "roomInfo", 10));
    players[1]->main.reset(); // so that the table waits for him
    ScriptedPlayer& eve = *players[0];
    ASSERT_TRUE(WaitFor(eve, "131", 10));
    Wait(1);
    // The move is ignored like any other wrong one, and its answer must not give away that the
    // match has not started in any other form.
    EXPECT_TRUE(Put(eve, {{6, 6}}).Has("message"));
    for (const char* request : {"play", "continueMatch", "pass", "readyToStart"}) eve.AskGame(request);
    Wait(1);
    for (const ScriptedPlayer::Push& push : eve.pushes)
        EXPECT_EQ(push.Print().find("bones\":[{"), std::string::npos);
    EXPECT_FALSE(eve.HasHeard("gameTableInfo"));
}

TEST_F(GameTableTest, a_bot_sits_down_for_whoever_does_not_come_in_time) {
    for (const bool hasSeen : {false, true}) {
        const Players players = Guests(2);
        players[0]->isLoading = true;
        for (const auto& player : players) Choose(*player, roomForTwo);
        ASSERT_TRUE(WaitForAll(players, hasSeen ? "matchStart" : "roomInfo", 10));
        // Without a line he cannot have seen his tiles, so he gets his stake back below, while the
        // one who heard matchStart and stayed away loses it.
        if (!hasSeen) players[0]->main.reset(); // before he is told to come
        ASSERT_TRUE(WaitFor(*players[1], "matchEnd", 3000));
        ExpectPaid(*players[1], prizeOfTwo);
        // Asked before he opens his main line again, so it tells what reached him while the match
        // went on without him.
        EXPECT_EQ(players[0]->HasHeard("128"), hasSeen);
        players[0]->OpenMain();
        WaitUntil(5, [&] { return players[0]->main->IsOpen(); });
        EXPECT_EQ(Chips(*players[0]), hasSeen ? startChips - wager : startChips);
    }
}

TEST_F(GameTableTest, whose_line_breaks_once_he_knows_his_opponent_comes_to_the_table_later) {
    // Short and long absences, all of them brief enough that the seat is kept. New guests come for
    // each, so that ExpectPaid can count from startChips.
    for (const double seconds : {3, 8, 20}) {
        const Players players = Guests(2);
        for (const auto& player : players) Choose(*player, roomForTwo);
        ASSERT_TRUE(WaitFor(*players[0], "playerEntered", 10));
        // Cuts the lines from the server's side, which his game has not asked for.
        for (GuestLine* line : server->LinesOf(players[0]->id)) line->Cut();
        players[0]->pushes.clear();
        Wait(seconds);
        players[0]->OpenMain();
        ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
        // The pushes were cleared after the cut, so he has been told again who sits opposite.
        EXPECT_EQ(players[0]->Heard("playerEntered")["player"]["Id"].Text(), players[1]->id);
        for (const auto& player : players) ExpectPaid(*player, prizeOfTwo);
    }
}

TEST_F(GameTableTest, whose_search_ends_without_his_doing_keeps_the_seat_that_he_has_by_then) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // With 0 the search ends, but a seat that has been given is not given up. So the first leave
    // keeps him from getting a room, and the second one, after roomInfo, changes nothing.
    const Json notForGood = Json::Object().Add("leftForever", 0);
    Choose(*ana, roomForTwo);
    EXPECT_EQ(Ask(*ana, "matchmakingLeave", notForGood)["code"].Whole(-1), 0);
    EXPECT_FALSE(WaitFor(*ana, "roomInfo", 15));
    Choose(*ana, roomForTwo);
    ASSERT_TRUE(WaitFor(*ana, "roomInfo", 15));
    Ask(*ana, "matchmakingLeave", notForGood);
    EXPECT_TRUE(WaitFor(*ana, "turnStart", 10));
}

// His game says it until it is heard.
TEST_F(GameTableTest, who_is_heard_late_to_have_left_a_match_keeps_the_next_one) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // The leave names another room. It must end neither the search that is going on nor the seat
    // that comes of it, though it says that he has left for good.
    const Json leave = Json::Object().Add("leftForever", 1).Add("roomId", "the last one");
    Choose(*ana, roomForTwo);
    EXPECT_EQ(Ask(*ana, "matchmakingLeave", leave)["code"].Whole(-1), 0);
    ASSERT_TRUE(WaitFor(*ana, "roomInfo", 15));
    Ask(*ana, "matchmakingLeave", leave);
    EXPECT_TRUE(WaitFor(*ana, "turnStart", 10));
}

TEST_F(GameTableTest, nobody_waits_for_long_for_a_game_that_was_closed) {
    const Players players = Guests(2);
    ScriptedPlayer& absent = *players[0];
    const ScriptedPlayer& other = *players[1];
    // Closes the absent player's game and waits for what the other one should hear next. The table
    // would wait longer for a game that is still connected but not ready.
    const auto closeAndAwait = [&](std::string_view next) {
        absent.game.reset();
        players[1]->pushes.clear();
        return WaitFor(other, next, 20);
    };
    // He stays unready through the first two pauses, before the first turn and between two rounds,
    // so the table can go on just because his game is closed.
    absent.isLoading = true;
    for (const auto& player : players) Choose(*player, roomForTwo);
    ASSERT_TRUE(WaitForAll(players, "matchStart", 10));
    EXPECT_TRUE(closeAndAwait("turnStart"));

    absent.OpenGame();
    ASSERT_TRUE(WaitFor(absent, "gameTableInfo", 5)) << "his seat is still his";
    // The round has a winner now, so the table stands between two rounds when his game is closed.
    ASSERT_TRUE(WaitUntil(1000, [&] { return !other.match.roundWinnerId.empty(); }));
    EXPECT_TRUE(closeAndAwait("roundStart"));
    EXPECT_TRUE(WaitFor(other, "turnStart", 1));

    absent.isLoading = false;
    absent.OpenGame();
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
    AskGame(*players[1], "proposeRematch");
    // For a new match a closed game does not count as consent, unlike in the two pauses before.
    EXPECT_FALSE(closeAndAwait("matchStart")) << "he has not said yes";
}

TEST_F(GameTableTest, matches_go_on_in_maintenance_and_no_other_one_follows) {
    const Players players = SitDown();
    const Own<ScriptedPlayer> other = Guest("Other");
    // Looks at pushes and not at replies, as a profile that he asks for can tell it too.
    const auto isTold = [](const ScriptedPlayer& player) {
        return std::ranges::any_of(player.pushes,
                                   [](const Json& push) { return push["isMaintenance"].Truth(); });
    };
    server->SetMaintenance(true);
    EXPECT_TRUE(WaitUntil(1, [&] { return isTold(*other); }));
    // Whoever sits in a match is not bothered with it, neither by a push nor in his profile.
    EXPECT_FALSE(Ask(*players[0], "profile").Has("isMaintenance"));
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
    for (const auto& player : players) {
        EXPECT_FALSE(isTold(*player));
        EXPECT_TRUE(Ask(*player, "profile")["isMaintenance"].Truth()) << "as soon as he is in the menu";
        ExpectPaid(*player, prizeOfTwo);
        AskGame(*player, "proposeRematch");
    }
    EXPECT_TRUE(WaitUntil(5, [&] { return isTold(*players[0]) && isTold(*players[1]); }));
    // The request itself is taken with code 0, and the refusal follows as a push.
    EXPECT_EQ(AskGame(*players[0], "proposeRematch")["code"].Whole(-1), 0);
    EXPECT_TRUE(WaitFor(*players[0], "playerRejectedRematch", 1));
}

TEST_F(GameTableTest, who_leaves_later_has_lost) {
    const Players players = SitDown();
    EXPECT_EQ(Ask(*players[0], "profile")["roomId"].Text(), players[0]->room["roomId"].Text());
    Ask(*players[0], "matchmakingLeave");
    // The second leave is accepted, but must not count again: there is one forfeit at the end.
    EXPECT_EQ(AskGame(*players[0], "gameLeave")["code"].Whole(-1), 0) << "over his other line, and later";
    players[0]->AskGame("closeMe");
    ASSERT_TRUE(WaitFor(*players[1], "playerLeft", 1));
    // The default is true, so this also fails if the member is not there at all.
    EXPECT_FALSE(players[1]->Heard("playerLeft")["isRobot"].Truth(true));
    ASSERT_TRUE(WaitFor(*players[1], "matchEnd", 3000));
    EXPECT_FALSE(players[0]->HasHeard("matchEnd"));
    EXPECT_EQ(Ask(*players[0], "profile")["gamesAmount"]["forfeits"].Whole(), 1);
    ExpectPaid(*players[1], prizeOfTwo);
    for (int i = 0; i < 2; ++i) {
        // The second claim must bring nothing: the chips stay at startChips - wager / 2 in both
        // passes.
        ClaimRefund(*players[0]);
        EXPECT_EQ(Chips(*players[0]), startChips - wager / 2) << "a video brings back half, once";
    }
}

TEST_F(GameTableTest, whose_game_tells_of_the_video_before_it_tells_that_he_has_left_gets_his_part_later) {
    const Players players = SitDown();
    // There is no loss yet to refund. The refusal must not use up the claim, as the same one has
    // to succeed after he has left.
    EXPECT_NE(ClaimRefund(*players[0]), 0);
    AskGame(*players[0], "gameLeave", Json::Object().Add("leftForever", 1));
    EXPECT_EQ(ClaimRefund(*players[0]), 0);
    EXPECT_EQ(Chips(*players[0]), startChips - wager / 2);
}

TEST_F(GameTableTest, who_leaves_after_the_last_move_keeps_what_he_has_won) {
    const Players players = SitDown();
    // Both games know the winner from the last move, but matchEnd has not come yet. Leaving in
    // this gap must not turn a win into a forfeit.
    ASSERT_TRUE(WaitUntil(3000, [&] {
        return !players[0]->match.gameWinnerId.empty() && !players[1]->match.gameWinnerId.empty();
    }));
    ASSERT_FALSE(players[0]->HasHeard("matchEnd"));
    ScriptedPlayer& winner = *players[players[0]->id == players[0]->match.gameWinnerId ? 0 : 1];
    AskGame(winner, "gameLeave", Json::Object().Add("leftForever", 1).Add("when", "quit via the door"));
    // Gives the table time to close the match without him.
    Wait(30);
    EXPECT_EQ(Chips(winner), startChips - wager + prizeOfTwo);
    EXPECT_EQ(Ask(winner, "profile")["gamesAmount"].Print(),
              R"({"wins":1,"losses":0,"forfeits":0,"total":1})");
}

// The line is cut after its first message, then after the second one of the next line, and so on, while they
// play.
TEST_F(GameTableTest, players_come_back_wherever_their_line_breaks) {
    const Players players = Guests(2);
    for (const auto& player : players) Choose(*player, roomForTwo);
    int messages = 0;
    ASSERT_TRUE(WaitUntil(10000, [&] {
        // At 0 the line has been cut, and the next cut is set one message further on: 1, 2, 3 and
        // so on. The count is never set back, so the breaks move through all the phases of a
        // match.
        if (server->tableMischief.messagesUntilCut == 0) server->tableMischief.messagesUntilCut = ++messages;
        return players[0]->HasHeard("matchEnd") && players[1]->HasHeard("matchEnd");
    }));
    // More than 20 means that at least 20 cuts have happened, so the match did not simply end
    // before it was disturbed.
    EXPECT_GT(messages, 20);
    for (const auto& player : players) ExpectPaid(*player, prizeOfTwo);
}

TEST_F(GameTableTest, matches_go_on_after_a_restart_of_the_server) {
    const Players players = Guests(2);
    for (const auto& player : players) Choose(*player, roomForTwo);
    ASSERT_TRUE(WaitForAll(players, "roomIsReady", 10));
    for (int restarts = 0; !players[0]->HasHeard("matchEnd") || !players[1]->HasHeard("matchEnd");
         ++restarts) {
        // Ends the test if the match makes no headway between restarts, for which the loop would
        // otherwise run on.
        ASSERT_LT(restarts, 200);
        // The pause goes from 7 to 19 and then begins again at 7, so that the restarts fall on
        // different moments of a turn.
        Wait(7 + restarts % 13);
        Restart();
    }
    for (const auto& player : players) {
        // The games have found their way back by themselves, but the main lines went with the
        // server and are needed for the profile.
        player->OpenMain();
        WaitUntil(5, [&] { return player->main->IsOpen(); });
        ExpectPaid(*player, prizeOfTwo);
    }
}

TEST_F(GameTableTest, who_comes_back_is_told_where_his_table_is) {
    const Players players = Guests(2);
    for (const auto& player : players) Choose(*player, roomForTwo);
    ASSERT_TRUE(WaitForAll(players, "turnStart", 20));
    // Forgets the room, as a game does that is started anew. What it holds afterwards can have
    // come from the server alone.
    players[0]->room = Json();
    players[0]->OpenMain();
    ASSERT_TRUE(WaitUntil(5, [&] { return !players[0]->room.IsMissing(); }));
    EXPECT_EQ(players[0]->room.Print(), players[1]->room.Print());
}

TEST_F(GameTableTest, who_waits_for_a_table_does_not_notice_a_restart) {
    const Players players = Guests(2);
    Choose(*players[0], roomForTwo);
    // His place in the queue has to outlast the server, or the second player would not find him.
    Restart();
    for (const auto& player : players) player->OpenMain();
    Wait(0.2);
    Choose(*players[1], roomForTwo);
    ASSERT_TRUE(WaitForAll(players, "roomInfo", 20));
    Restart(); // before the games have heard that the room is ready
    for (const auto& player : players) player->OpenMain();
    EXPECT_TRUE(WaitForAll(players, "turnStart", 20));
    EXPECT_EQ(players[0]->room["roomId"].Text(), players[1]->room["roomId"].Text());
}

TEST_F(GameTableTest, who_waits_for_a_table_may_lose_his_line) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Choose(*ana, roomForTwo);
    for (GuestLine* line : server->LinesOf(ana->id)) line->Cut();
    Wait(7);
    ana->OpenMain();
    EXPECT_TRUE(WaitFor(*ana, "turnStart", 20));
}

TEST_F(GameTableTest, whose_line_breaks_while_he_waits_keeps_his_place) {
    const Players players = Guests(3);
    Choose(*players[0], roomForTwo);
    // He is away when the second player comes, but must still be the one who waited longest.
    players[0]->main.reset();
    Wait(0.2);
    Choose(*players[1], roomForTwo);
    players[0]->OpenMain();
    Wait(0.2);
    Choose(*players[2], roomForTwo);
    ASSERT_TRUE(WaitForAll(players, "turnStart", 30));
    EXPECT_EQ(players[0]->room["roomId"].Text(), players[1]->room["roomId"].Text());
    // If he had lost his place, the second and the third player would have met, and he would have
    // been left over.
    EXPECT_NE(players[0]->room["roomId"].Text(), players[2]->room["roomId"].Text());
}

TEST_F(GameTableTest, players_who_both_want_it_have_another_match) {
    const Players players = SitDown();
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
    // Taken together, as it is not known who has won. The new match takes one stake from each,
    // hence 2 * wager less.
    const std::int64_t before = Chips(*players[0]) + Chips(*players[1]);
    // The first match has left a turnStart and a matchEnd, which would end the waits for the
    // second one at once.
    for (const auto& player : players) player->pushes.clear();
    EXPECT_EQ(AskGame(*players[0], "proposeRematch")["code"].Whole(-1), 0);
    // His wish shows to the other one as an entering player, before that one has agreed.
    EXPECT_TRUE(WaitFor(*players[1], "playerEntered", 1));
    AskGame(*players[1], "proposeRematch");
    ASSERT_TRUE(WaitForAll(players, "turnStart", 10));
    EXPECT_EQ(Chips(*players[0]) + Chips(*players[1]), before - 2 * wager);
    for (const auto& player : players) EXPECT_EQ(RoomOf(*player), player->room["roomId"].Text());
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));

    const bool hasFirstWon = players[0]->Heard("matchEnd")["winnerId"].Text() == players[0]->id;
    ScriptedPlayer& winner = *players[hasFirstWon ? 0 : 1]; // who has the chips for one more
    ScriptedPlayer& loser = *players[hasFirstWon ? 1 : 0];
    winner.pushes.clear();
    AskGame(winner, "proposeRematch");
    const Json no = Json::Object().Add("leftForever", 1).Add("when", "user rejected rematch");
    AskGame(loser, "gameLeave", no);
    ASSERT_TRUE(WaitFor(winner, "playerRejectedRematch", 1));
    EXPECT_EQ(winner.Heard("playerRejectedRematch")["userId"].Text(), loser.id);
}

// Both have just agreed to it.
TEST_F(GameTableTest, who_goes_before_another_match_begins_leaves_no_bot_in_it) {
    const Players players = SitDown();
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
    const std::int64_t before = Chips(*players[0]);
    for (const auto& player : players) AskGame(*player, "proposeRematch");
    players[0]->pushes.clear();
    Ask(*players[1], "matchmakingLeave", Json::Object().Add("leftForever", 1));
    EXPECT_TRUE(WaitFor(*players[0], "playerRejectedRematch", 1));
    Wait(5);
    EXPECT_FALSE(players[0]->HasHeard("matchStart"));
    // The stake for the match that did not begin has not been kept.
    EXPECT_EQ(Chips(*players[0]), before);

    players[0]->pushes.clear();
    players[0]->OpenGame();
    EXPECT_TRUE(WaitFor(*players[0], "matchEnd", 5)) << "whose line has broken still hears of it";
    AskGame(*players[0], "proposeRematch");
    EXPECT_TRUE(WaitFor(*players[0], "playerRejectedRematch", 1));
}

TEST_F(GameTableTest, a_table_closes_after_a_minute_and_whoever_asks_then_is_refused) {
    const Players players = SitDown();
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
    ScriptedPlayer& eager = *players[0];
    ScriptedPlayer& slow = *players[1];
    AskGame(eager, "proposeRematch");
    // Cleared after the request, so that what is heard from here on comes from the closing of the
    // table.
    for (const auto& player : players) player->pushes.clear();
    ASSERT_TRUE(WaitFor(eager, "playerRejectedRematch", 70));
    EXPECT_EQ(eager.Heard("playerRejectedRematch")["userId"].Text(), slow.id);
    // He has not asked for a rematch, so he hears that the other one is gone and not that he was
    // refused. The refusal comes when he asks.
    ASSERT_TRUE(WaitFor(slow, "playerLeft", 1));
    EXPECT_EQ(slow.Heard("playerLeft")["Id"].Text(), eager.id);
    Wait(5);
    EXPECT_FALSE(slow.HasHeard("playerRejectedRematch"));
    EXPECT_EQ(AskGame(slow, "proposeRematch")["code"].Whole(-1), 0);
    ASSERT_TRUE(WaitFor(slow, "playerRejectedRematch", 1));
    EXPECT_EQ(slow.Heard("playerRejectedRematch")["userId"].Text(), eager.id);
}

// His game says it in bytes, of which nobody asks whether they are text.
TEST_F(GameTableTest, what_is_no_text_reaches_nobody) {
    const Players players = SitDown();
    ScriptedPlayer& eve = *players[0];
    const ByteLine line(server->Port(),
                        Json::Object().Add("roomId", eve.room["roomId"]).Add("userId", eve.id));
    Wait(0.2);
    const auto say = [&](std::string_view name, std::string_view message) {
        line.Send(Json::Object().Add("msg", name).Add("message", message).Add("token", eve.token).Print());
        Wait(0.2);
    };
    // Takes the seat over this line, as the messages below have to come from somebody at the
    // table.
    say("play", "");
    say("sendMessage", "table-talk.00");
    EXPECT_EQ(players[1]->Heard("incomingMessage")["message"].Text(), "table-talk.00");
    // This byte cannot occur in UTF-8. A WebSocket client has to drop the line on a text that
    // holds it, so the other player would lose his connection if it were passed on.
    say("sendMessage", "\xFF");
    say("sendMessage", "table-talk.07");
    // The next good message still gets through, so the one before has not stopped the table
    // either. Heard gives the newest push of a name.
    EXPECT_EQ(players[1]->Heard("incomingMessage")["message"].Text(), "table-talk.07");
    EXPECT_EQ(players[1]->returns, 0);
}

TEST_F(GameTableTest, the_others_hear_only_phrases_that_a_player_owns) {
    const Players players = SitDown();
    for (const char* phrase :
         {"Hi", "bold-words.00", "table-talk.08", "table-talk.7", "table-talk.007", "table-talk"}) {
        const Json reply = AskGame(*players[0], "sendMessage", Json::Object().Add("message", phrase));
        EXPECT_EQ(reply["code"].Whole(), 1) << phrase;
    }
    EXPECT_FALSE(players[1]->HasHeard("incomingMessage"));
    AskGame(*players[0], "sendMessage",
            Json::Object().Add("userId", players[1]->id).Add("message", "table-talk.07"));
    ASSERT_TRUE(WaitFor(*players[1], "incomingMessage", 1));
    EXPECT_EQ(players[1]->Heard("incomingMessage")["userId"].Text(), players[0]->id);
}

TEST_F(GameTableTest, nobody_plays_again_for_chips_that_he_has_spent) {
    const Players players = SitDown();
    ASSERT_TRUE(WaitForAll(players, "matchEnd", 3000));
    for (const auto& player : players) AskGame(*player, "proposeRematch");
    // Both have agreed, and then one loses more than he has before the new match begins. The
    // balance stops at 0 and does not go below it.
    const Json loss =
        Json::Object().Add("type", "dominoChips").Add("amount", -100'000).Add("reason", "offlineGame");
    Ask(*players[0], "winThing", loss);
    EXPECT_TRUE(WaitForAll(players, "playerRejectedRematch", 5));
    EXPECT_EQ(Chips(*players[0]), 0);
}

// One player who asks and asks.
#include "engine/net/Http.h"
#include "tests/LogLines.h"
#include "tests/server/ServerTest.h"

#include <sys/resource.h>

namespace {

// Lets one side ask far more than a game would, and checks that the server slows it down or closes
// its lines while others are still served.
class FloodTest : public ServerTest {
protected:
    // Behind a relay, as for all the world.
    void OpenForEverybody() {
        // The relay setting names the header in which the relay tells who is calling. Tests that
        // tell networks or homes apart need this server.
        Stop();
        server =
            Make<GameServer>(GameServerSettings{.data = folder.path / "relayed", .relay = "X-Forwarded-For"});
    }
    // Lines of somebody who has no account.
    std::vector<Own<ScriptedPlayer>> Strangers(int count, const std::string& home) {
        std::vector<Own<ScriptedPlayer>> strangers;
        for (int i = 0; i < count; ++i) {
            // Refers to the player and not to the place in the vector, so it stays good when the
            // vector grows. The stranger gets neither id nor token, only a home.
            ScriptedPlayer& stranger = *strangers.emplace_back(Make<ScriptedPlayer>(server->Address()));
            stranger.home = home;
            stranger.OpenMain();
        }
        Wait(2);
        return strangers;
    }
    static std::ptrdiff_t CountOpen(const std::vector<Own<ScriptedPlayer>>& players) {
        return std::ranges::count_if(players, [](const auto& player) { return player->main->IsOpen(); });
    }

    // How many of so many have an account after some seconds.
    std::size_t Register(std::size_t guests, double seconds, const std::string& address = "") {
        // Sends all requests at once and waits a fixed time. A guest whose reply is not there by
        // then does not count, which turns the server's pace into a number.
        std::vector<HttpResult> replies;
        for (std::size_t i = 0; i < guests; ++i) {
            replies.push_back(
                Http::Get(server->Address() + "/user/register/guest", {{"X-Forwarded-For", address}}));
        }
        Wait(seconds);
        return static_cast<std::size_t>(std::ranges::count_if(replies, [](const HttpResult& reply) {
            return reply.IsDone() && Json::Parse(reply.Value().text).Has("token");
        }));
    }
};

}

TEST_F(FloodTest, is_read_no_faster_than_ten_requests_a_second) {
    const Own<ScriptedPlayer> eve = Guest("Eve");
    const std::size_t before = eve->replies.size();
    for (int i = 0; i < 1000; ++i) eve->Ask("profile");
    Wait(10);
    // Fifty may come at once, then ten in each of the ten seconds: 150 of the 1000. Replies from
    // signing in are taken off through the count before.
    EXPECT_NEAR(static_cast<double>(eve->replies.size() - before), 50 + 10 * 10, 5);
}

TEST_F(FloodTest, leaves_room_in_the_log) {
    OpenForEverybody();
    const LogLines log;
    const Own<ScriptedPlayer> eve = Guest("Eve");
    const std::string text(4000, 'x');
    const std::string bells(4000, '\a'); // which are longer in the log
    // Each round sends 16,000 characters of text in three messages: a report for the log, an
    // unknown request, and a message that is no JSON. That makes 640,000 in all, of which less
    // than 11,000 may reach the log.
    for (int i = 0; i < 40; ++i) {
        eve->Ask("debugLog", Json::Object().Add("place", bells).Add("log", bells));
        eve->Ask(text);
        eve->main->Send(text);
    }
    const HttpResult lost = Http::Get(server->Address() + "/init", {{"Host", text + "?"}});
    Wait(60);
    EXPECT_EQ(lost.Value().status, 400);
    std::size_t size = 0;
    for (const std::string& line : log.lines) size += line.size();
    EXPECT_LT(size, 10 * 1100);
}

TEST_F(FloodTest, of_new_guests_has_to_wait_while_those_of_other_networks_come_in) {
    OpenForEverybody();
    // A hundred guests at once from one network are let in, and this uses up what the network may
    // have at once.
    EXPECT_EQ(Register(100, 1, "2001:db8::7"), 100) << "a school";
    // Another address, but in the same network as the one before, so these have to wait. The
    // address in front of the comma must not help them.
    EXPECT_NEAR(static_cast<double>(Register(100, 12, "10.0.0.1, 2001:db8::8")), 8, 2) << "one each second";
    // The same two addresses the other way round: now the last one belongs to a network that has
    // registered nobody, and its guest gets in at once.
    EXPECT_EQ(Register(1, 1, "2001:db8::8, 10.0.0.1"), 1) << "the relay names the last one";
}

TEST_F(FloodTest, of_lines_leaves_room_for_those_of_other_homes) {
    // Server and strangers share this process, so each line takes two files and 300 lines would
    // take 600 of the 1000. The limit is set before the server opens. A lowered hard limit stays
    // for the rest of the process, unless it has the rights to raise it.
    constexpr rlimit files{.rlim_cur = 1000, .rlim_max = 1000};
    setrlimit(RLIMIT_NOFILE, &files);
    OpenForEverybody();
    constexpr int many = 300;
    const auto strangers = Strangers(many, "10.0.0.1");
    // One home must not get all it asks for, so that a stranger from a second home still finds
    // room.
    EXPECT_LT(CountOpen(strangers), many);
    EXPECT_EQ(CountOpen(Strangers(1, "10.0.0.2")), 1);
    Wait(10);
    EXPECT_EQ(CountOpen(strangers), 0) << "they have been told that nobody knows them";
}

// They say so, or only claim to be his.
TEST_F(FloodTest, of_one_players_lines_leaves_him_one_to_the_menu_and_one_to_his_table) {
    for (const char* room : {roomForTwo, "sports-bar-8"}) {
        SCOPED_TRACE(room);
        const Own<ScriptedPlayer> eve = Guest("Eve");
        // Pays for a seat in either room; the server of the base fixture grants such claims.
        AskForGame(*eve, "winThing",
                   Json::Object().Add("type", "dominoChips").Add("amount", 100'000).Add("reason", "debug"));
        Choose(*eve, room);
        ASSERT_TRUE(WaitUntil(20, [&] { return eve->HasHeard("131"); }));
        // Keeps the replaced lines alive. Were they destroyed here, they would close by
        // themselves, and the test could not see that the server closes them.
        std::vector<Own<WebSocket>> older;
        for (int i = 0; i < 10; ++i) {
            older.push_back(std::move(eve->main));
            eve->OpenMain();
            older.push_back(std::move(eve->game));
            eve->OpenGame();
            const Json place = Json::Object().Add("roomId", eve->room["roomId"]).Add("userId", eve->id);
            older.push_back(Make<WebSocket>(WebSocketSettings{.url = "ws" + server->Address().substr(4),
                                                              .headers = {{"game", place.Print()}}}));
            Wait(0.5);
        }
        Wait(15);
        // Ten rounds have left thirty older lines. Two may remain, and the next check tells that
        // they are the newest ones.
        EXPECT_EQ(server->LinesOf(eve->id).size(), 2);
        EXPECT_TRUE(eve->main->IsOpen() && eve->game->IsOpen());
    }
}

TEST_F(FloodTest, of_answers_that_nobody_reads_ends_with_the_line) {
    const Own<ScriptedPlayer> eve = Guest("Eve");
    // Reads one message and then one in a thousand seconds, so nearly all answers pile up on the
    // way to her.
    const Own<WebSocket> line = Make<WebSocket>(
        WebSocketSettings{.url = "ws" + server->Address().substr(4),
                          .headers = {{"auth", Json::Object().Add("token", eve->token).Print()}},
                          .limits = {.silence = 0, .messagesAtOnce = 1, .messagesASecond = 0.001}});
    ASSERT_TRUE(WaitUntil(5, [&] { return line->IsOpen(); }));
    constexpr int size = 64 << 10;
    const Json answer = Json::Object().Add("text", std::string(size, 'x'));
    int answers = 0;
    // The condition itself does the work: each time it is asked it sends another answer, until the
    // server has no line of hers. The lines are fetched anew each time, as one may have closed
    // since.
    EXPECT_TRUE(WaitUntil(10, [&] {
        const std::vector<GuestLine*> lines = server->LinesOf(eve->id);
        if (lines.empty()) return true;
        lines[0]->Send(answer);
        ++answers;
        return false;
    }));
    // An answer has 64 KiB, so the line must end before the sixteenth, which would make the full
    // MiB.
    EXPECT_LT(answers * size, 1 << 20) << "nor does the system keep more for her";
}

/*
 * Runs WebSocket clients against the engine's own server and against a RawServer, on a stepped
 * clock, and compares what each end tells with a list of lines. A Player holds a client's socket
 * and a Table the server; both write events into a Diary, while a Seat sends each text back to its
 * player. Calls such as Send or Close tell nothing themselves: events come out during Frame, so a
 * test acts, runs a frame and then reads the diary. With a RawServer, frames and the server's
 * steps have to alternate.
 */
#include "engine/net/Certificates.h"
#include "engine/net/WebServer.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "tests/LogLines.h"
#include "tests/TestCertificate.h"
#include "tests/engine/net/RawServer.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Writes down what one end of a connection tells.
struct Diary : Host {
    std::vector<std::string> lines;

    void Follow(WebSocket& socket) {
        socket.OnOpen.Add(this, &Diary::Open);
        socket.OnMessage.Add(this, &Diary::Message);
        socket.OnError.Add(this, &Diary::Error);
        socket.OnClosed.Add(this, &Diary::Closed);
    }
    // Leaves the diary empty, so the next look at it shows just what has come since.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

private:
    void Open() { lines.push_back("open"); }
    void Message(const std::string& text) { lines.push_back(text); }
    void Error(const std::string& text) { lines.push_back("error: " + text); }
    void Closed(int code, const std::string& reason) {
        // An empty reason still leaves the space after the code, hence lines such as "closed 1000
        // " in the expectations.
        lines.push_back(fmt::format("closed {} {}", code, reason));
    }
};

// A server's end that repeats every text.
struct Seat : Host {
    // In the body the name means the parameter, not the Ref of the same name that Repeat uses
    // later.
    explicit Seat(WebSocket& socket) : socket(&socket) { socket.OnMessage.Add(this, &Seat::Repeat); }
    void Repeat(const std::string& text) { socket->Send("again " + text); }

    Ref<WebSocket> socket;
};

// A server together with what it learns of its guests. The diary is shared by all who come, while
// last, path, token and protocol tell of the latest one, so tests that look at these deal with one
// player at a time.
struct Table : Host {
    explicit Table(WebServerSettings settings = {}) : server(std::move(settings)) {
        server.OnGuest.Add(this, &Table::Welcome);
    }
    void Welcome(WebGuest& guest) {
        path = guest.request.path;
        token = HeaderValue(guest.request.headers, "auth");
        protocol = guest.protocol;
        // 0 lets the guest in; another number, such as 403, is the status the player is turned
        // away with. It has to be set in this handler, while the server still waits for the
        // decision.
        guest.refusal = refusal;
        last = &guest.socket;
        // Followed before the Seat is made, so the diary's handler is added ahead of the one that
        // answers.
        diary.Follow(*last);
        seats.push_back(Make<Seat>(*last));
    }

    WebServer server;
    Ref<WebSocket> last;
    Diary diary;
    std::string path;
    std::string token;
    std::string protocol;
    int refusal = 0;
    std::vector<Own<Seat>> seats;
};

// A player's end.
struct Player : Diary {
    // Handlers can be added after the socket is made without missing anything, since the first
    // event comes with a frame. The socket is a member and the Diary a base, so on destruction the
    // socket goes first, while lines still exists.
    explicit Player(std::string url, WebSocketLimits limits = {})
        : socket(Make<WebSocket>(WebSocketSettings{.url = std::move(url), .limits = limits})) {
        Follow(*socket);
    }
    Own<WebSocket> socket;
};

class WebSocketTest : public testing::Test {
protected:
    // Time moves by the seconds given to Frame, so a test can let a minute pass without waiting
    // for it.
    WebSocketTest() { Clock::UseSteps(); }

    static void Frame(double seconds = 0.1) { Frames::Run(seconds); }
};

}

TEST_F(WebSocketTest, a_client_and_a_server_in_one_process_always_talk_within_one_frame) {
    Certificates::Trust(TestCertificate::certificate);
    Table plain;
    Table enciphered({.certificate = TestCertificate::certificate, .key = TestCertificate::key});
    const std::string addresses[] = {plain.server.Address("ws"), enciphered.server.Address("wss")};
    // Many rounds, as an answer that comes a frame late may do so just now and then.
    for (int round = 0; round < 100; ++round) {
        for (const std::string& address : addresses) {
            Player player(address);
            // Making the socket tells nothing yet, not even that it is on its way.
            EXPECT_THAT(player.Take(), IsEmpty());
            Frame();
            ASSERT_THAT(player.Take(), ElementsAre("open")) << address;
            player.socket->Send("6-6");
            player.socket->Send("6-4");
            Frame();
            ASSERT_THAT(player.Take(), ElementsAre("again 6-6", "again 6-4")) << address;
            player.socket->Close(1000, "closeMe");
            Frame();
            ASSERT_THAT(player.Take(), ElementsAre("closed 1000 closeMe")) << address;
        }
    }
}

TEST_F(WebSocketTest, a_server_sees_who_comes_and_both_agree_on_a_protocol) {
    Table table;
    const auto socket = Make<WebSocket>(WebSocketSettings{.url = table.server.Address("ws") + "/main?seat=2",
                                                          .headers = {{"auth", "{\"token\":\"t1\"}"}},
                                                          .protocol = "Echo"});
    Frame();
    EXPECT_TRUE(socket->IsOpen());
    // The part after the question mark is not in path: "/main?seat=2" gives "/main".
    EXPECT_EQ(table.path, "/main");
    EXPECT_EQ(table.token, "{\"token\":\"t1\"}");
    EXPECT_EQ(table.protocol, "Echo");
    EXPECT_EQ(socket->Protocol(), "Echo");
}

TEST_F(WebSocketTest, a_refused_player_learns_the_status) {
    Table table;
    table.refusal = 403;
    Player player(table.server.Address("ws"));
    Frame();
    EXPECT_THAT(player.Take(), ElementsAre("error: the server refused the connection with status 403"));
    EXPECT_FALSE(table.last) << "the server keeps nobody it refused";
}

// However a connection ends, each side learns of it once, and knows a goodbye from a cut.
TEST_F(WebSocketTest, a_goodbye_is_told_apart_from_a_cut) {
    // The function ends the connection from either side; the two lists are what the server's diary
    // and the player's must then hold.
    struct Case {
        const char* name;
        void (*end)(WebSocket& server, WebSocket& player);
        std::vector<std::string> server;
        std::vector<std::string> player;
    };
    // A side that cuts hears nothing itself, while the other gets an error. Where both say
    // goodbye, each is told its own code and reason. A goodbye carries at most 125 bytes, 2 of
    // them for the code, so of 200 letters the other side gets 123, though the sender is told its
    // reason in full.
    const Case cases[] = {
        {"the server says goodbye",
         [](WebSocket& server, WebSocket&) { server.Close(4001, "moved"); },
         {"closed 4001 moved"},
         {"closed 4001 moved"}},
        {"the player says goodbye",
         [](WebSocket&, WebSocket& player) { player.Close(1000, "closeMe"); },
         {"closed 1000 closeMe"},
         {"closed 1000 closeMe"}},
        {"the reason is long",
         [](WebSocket& server, WebSocket&) { server.Close(4001, std::string(200, 'x')); },
         {"closed 4001 " + std::string(200, 'x')},
         {"closed 4001 " + std::string(123, 'x')}},
        {"both do",
         [](WebSocket& server, WebSocket& player) { server.Close(4001, "moved"), player.Close(); },
         {"closed 4001 moved"},
         {"closed 1000 "}},
        {"the server cuts",
         [](WebSocket& server, WebSocket&) { server.Drop(); },
         {},
         {"error: the connection was cut"}},
        {"the player cuts",
         [](WebSocket&, WebSocket& player) { player.Drop(); },
         {"error: the connection was cut"},
         {}},
        {"the last words come before the goodbye",
         [](WebSocket& server, WebSocket&) {
             // The text sent before Close arrives ahead of the goodbye; the one sent after it is
             // dropped, and the player's list has no line for it.
             server.Send("you won"), server.Close(), server.Send("too late");
         },
         {"closed 1000 "},
         {"you won", "closed 1000 "}},
    };
    Certificates::Trust(TestCertificate::certificate);
    Table plain;
    Table enciphered({.certificate = TestCertificate::certificate, .key = TestCertificate::key});
    for (const Case& end : cases) {
        for (Table* table : {&plain, &enciphered}) {
            SCOPED_TRACE(end.name);
            Player player(table->server.Address(table == &plain ? "ws" : "wss"));
            Frame();
            // What the opening told is thrown away, so that the lists hold the ending alone.
            table->diary.Take();
            player.Take();
            end.end(*table->last, *player.socket);
            EXPECT_THAT(player.lines, IsEmpty()) << "nothing is told inside a call";
            Frame();
            EXPECT_EQ(table->diary.Take(), end.server);
            EXPECT_EQ(player.Take(), end.player);
            EXPECT_FALSE(table->last) << "the server keeps nobody who has gone";
            // A minute more would bring out a limit that still runs for a connection already
            // ended, and with it a second line.
            Frame(60);
            EXPECT_THAT(player.lines, IsEmpty());
        }
    }
}

TEST_F(WebSocketTest, an_idle_connection_lives_on_pings_and_a_silent_one_is_given_up) {
    Table table;
    Player idle(table.server.Address("ws"));
    // Sixty seconds in steps of one are far beyond the 5 seconds of silence allowed, so the pings
    // and their answers must be keeping the connection up. The single frame of 60 that follows
    // must not count as silence either, as nothing could be heard in the meantime.
    for (int second = 0; second < 60; ++second) Frame(1);
    Frame(60); // as when the phone was busy
    EXPECT_THAT(idle.lines, ElementsAre("open"));

    RawServer silent;
    Player player(silent.Address("ws"));
    // A frame of no length lets the network do its work while the clock stands still. Here it
    // sends the request that AcceptWebSocket is about to wait for; the one after takes in the
    // answer.
    Frame(0);
    silent.AcceptWebSocket();
    Frame(0);
    Frame(4);
    EXPECT_THAT(player.Take(), ElementsAre("open"));
    EXPECT_THAT(silent.Read(), testing::StartsWith("\x89")) << "a ping";
    // The length is given because the second byte is zero, where a plain C string would end.
    silent.Write(std::string("\x8A\0", 2)); // its answer
    // The answer is heard at second 5. Four seconds later, at 9, the player is still content; at
    // 10 the 5 seconds are full and it gives up.
    Frame(1);
    Frame(4);
    EXPECT_THAT(player.Take(), IsEmpty());
    Frame(1);
    EXPECT_THAT(player.Take(), ElementsAre("error: nothing heard for 5 seconds"));
}

TEST_F(WebSocketTest, connecting_and_closing_have_limits) {
    RawServer server;
    // The system completes the TCP connection by itself, but nobody answers the request, so the
    // limit covers the handshake too: nothing is told after 1 second, and the error comes at 2.
    Player unanswered(server.Address("ws"), {.connect = 2});
    Frame(1);
    EXPECT_THAT(unanswered.lines, IsEmpty());
    Frame(1);
    EXPECT_THAT(unanswered.lines, ElementsAre("error: no connection within 2 seconds"));
    // Takes the caller that gave up out of the queue; otherwise the next AcceptWebSocket would get
    // that one instead of the new player.
    server.Accept();

    Player player(server.Address("ws"), {.close = 3});
    Frame(0);
    server.AcceptWebSocket();
    Frame(0);
    player.Take();
    // The raw server does not answer the goodbye. After 2 seconds the player still waits, and at 3
    // it is told of its own code and reason as if the other side had agreed.
    player.socket->Close(1000, "closeMe");
    Frame(2);
    EXPECT_THAT(player.lines, IsEmpty());
    Frame(1);
    EXPECT_THAT(player.lines, ElementsAre("closed 1000 closeMe"));

    Player left(server.Address("ws"), {.close = 3});
    Frame(0);
    server.AcceptWebSocket();
    server.Write(std::string("\x88\0", 2)); // a goodbye without a word, after which the line stays open
    Frame(0);
    EXPECT_THAT(left.Take(), ElementsAre("open"));
    Frame(3);
    // 1005 is the standard's code for a goodbye that came without one. It is told when the 3
    // seconds are over, as the server did not hang up.
    EXPECT_THAT(left.lines, ElementsAre("closed 1005 "));
}

TEST_F(WebSocketTest, a_player_who_changes_their_mind_never_connects) {
    Table table;
    Player player(table.server.Address("ws"));
    // Closed before its first frame, the socket tells its goodbye without having opened, while one
    // destroyed at that point tells nothing.
    player.socket->Close(1000, "closeMe");
    Player gone(table.server.Address("ws"));
    gone.socket = nullptr;
    Frame();
    EXPECT_THAT(player.lines, ElementsAre("closed 1000 closeMe"));
    EXPECT_THAT(gone.lines, IsEmpty());
    EXPECT_EQ(table.path, "");
}

TEST_F(WebSocketTest, what_cannot_be_reached_or_trusted_is_an_error_in_clear_words) {
    Table enciphered({.certificate = TestCertificate::certificate, .key = TestCertificate::key});
    Table plain;
    std::string closed;
    {
        // Lives just long enough to be given a port; once the block ends nobody listens there, and
        // connecting is refused.
        RawServer gone;
        closed = gone.Address("ws");
    }
    const std::string port = std::to_string(enciphered.server.Port());
    // The plain server cannot make sense of an enciphered greeting and hangs up, hence the cut.
    // 99999 is above 65535, the highest port there is.
    const std::pair<std::string, const char*> cases[] = {
        {enciphered.server.Address("wss"),
         "the server's certificate is not trusted: self-signed certificate"},
        {plain.server.Address("wss"), "the connection was cut"},
        {closed, "Connection refused"},
        {"not an address", "\"not an address\" is no address"},
        {"ws://127.0.0.1:99999", "\"ws://127.0.0.1:99999\" is no address"},
        {"ws://", "\"ws://\" is no address"},
    };
    for (const auto& [url, error] : cases) {
        Player player(url);
        Frame();
        // ElementsAre with one matcher also demands that the error is told once and nothing
        // follows it.
        EXPECT_THAT(player.lines, ElementsAre(AllOf(testing::StartsWith("error: "), HasSubstr(error))))
            << url;
    }

    // Comes after the cases above, as the first of them needs a certificate that is not trusted
    // yet.
    Certificates::Trust(TestCertificate::certificate);
    Player trusting(enciphered.server.Address("wss"));
    // The same server and the same trusted certificate, but reached by a name the certificate was
    // not made out for.
    Player misled("wss://localhost:" + port);
    Frame();
    EXPECT_THAT(trusting.lines, ElementsAre("open"));
    EXPECT_THAT(misled.lines, ElementsAre(HasSubstr("certificate is not trusted: hostname mismatch")));
}

TEST_F(WebSocketTest, big_messages_pass_whole_and_too_big_ones_end_the_connection) {
    Certificates::Trust(TestCertificate::certificate);
    Table table({.certificate = TestCertificate::certificate, .key = TestCertificate::key});
    // The limit is on what this player receives. The answer of 2,900,006 bytes, "again " included,
    // fits; the 3,000,001 sent later are one too many.
    Player player(table.server.Address("wss"), {.message = 3'000'000});
    Frame();
    player.Take();
    std::string log(2'900'000, ' ');
    // Gives letters from 'a' to 'w' in an uneven order, such as 'c' for i = 5, as 25 % 23 is 2. A
    // piece lost or out of place would show, which it would not in a text of one letter.
    for (std::size_t i = 0; i < log.size(); ++i) log[i] = static_cast<char>('a' + i * i % 23);
    player.socket->Send(log);
    Frame();
    ASSERT_EQ(player.lines.size(), 1u);
    // Compared inside EXPECT_TRUE, so that a failure does not print megabytes.
    EXPECT_TRUE(player.Take()[0] == "again " + log);

    table.last->Send(std::string(3'000'001, 'x'));
    Frame();
    ASSERT_EQ(player.lines.size(), 1u);
    EXPECT_THAT(player.lines[0], HasSubstr("error: "));
    // 1009 is the standard's code for a message too big, so the sender learns why it was left.
    EXPECT_THAT(table.diary.lines.back(), testing::StartsWith("closed 1009"));
}

TEST_F(WebSocketTest, a_sender_learns_that_too_much_waits_and_nothing_taken_is_lost) {
    RawServer slow;
    // With pings and the limit on silence set to 0, no other bytes mix with the texts, which the
    // exact sum below relies on.
    Player player(slow.Address("ws"), {.pingInterval = 0, .silence = 0, .queue = 100'000});
    Frame(0);
    slow.AcceptWebSocket();
    Frame(0);
    const std::string text(50'000, 'x');
    int taken = 0;
    // The raw server reads nothing here, so the system's buffers fill up, then the socket's own
    // queue, and at last Send gives false. The frames in between pass on what the system still
    // takes, and the bound of 1000 ends the test should Send go on accepting.
    while (player.socket->Send(text)) {
        ++taken;
        if (taken % 3 == 0) Frame(0);
        ASSERT_LT(taken, 1000);
    }
    std::size_t arrived = 0;
    for (int i = 0; i < 100; ++i) {
        // Each reading makes room in the system's buffers, and the frame after it fills that room
        // from the queue.
        arrived += slow.Read().size();
        Frame(0);
    }
    // Two bytes that each message has, two more for a length from 126 to 65535, and four for the
    // mask.
    constexpr std::size_t head = 8; // of a masked message of this size
    EXPECT_EQ(arrived, taken * (text.size() + head));
    // With the queue drained, the sender may go on.
    EXPECT_TRUE(player.socket->Send(text));
}

TEST_F(WebSocketTest, many_players_are_served_in_one_frame) {
    Table table;
    // Held by pointer, as the sockets' handlers are bound to each player's address, which must
    // stay put while the vector grows.
    std::vector<std::unique_ptr<Player>> players;
    for (int i = 0; i < 200; ++i) players.push_back(std::make_unique<Player>(table.server.Address("ws")));
    Frame();
    for (std::size_t i = 0; i < players.size(); ++i) players[i]->socket->Send(std::to_string(i));
    Frame();
    for (std::size_t i = 0; i < players.size(); ++i) {
        EXPECT_THAT(players[i]->lines, ElementsAre("open", fmt::format("again {}", i)));
    }
}

namespace {

// A player who does something to the socket as soon as it tells this.
struct Rude : Player {
    Rude(const std::string& url, std::string when, void (*act)(Own<WebSocket>&))
        : Player(url),
          when(std::move(when)),
          act(act) {
        // Player's constructor has already added the diary's handlers, so the event's own line
        // stands before "and then: ".
        socket->OnOpen.Add(this, &Rude::OnOpen);
        socket->OnMessage.Add(this, &Rude::OnMessage);
        socket->OnError.Add(this, &Rude::OnError);
        socket->OnClosed.Add(this, &Rude::OnClosed);
    }
    void OnOpen() { Hear("open", ""); }
    void OnMessage(const std::string& text) { Hear("message", text); }
    void OnError(const std::string& text) { Hear("error", text); }
    void OnClosed(int, const std::string& reason) { Hear("closed", reason); }
    void Hear(const std::string& what, const std::string& text) {
        if (what != when) return;
        // If act throws, the line below is not written; if it destroys the socket, text belongs to
        // an event whose sender is gone.
        act(socket);
        lines.push_back("and then: " + text); // which must still be there
    }

    std::string when;
    void (*act)(Own<WebSocket>&);
};

}

TEST_F(WebSocketTest, a_handler_may_close_destroy_or_fail) {
    constexpr auto close = [](Own<WebSocket>& socket) { socket->Close(4000, "enough"); };
    constexpr auto destroy = [](Own<WebSocket>& socket) { socket = nullptr; };
    constexpr auto fail = [](Own<WebSocket>&) { throw std::runtime_error("a broken screen"); };
    struct Case {
        const char* when;
        void (*act)(Own<WebSocket>&);
        std::vector<std::string> lines;
        const char* server; // the last it hears
    };
    // A socket closed in its handler for "one" does not tell "two", though that was sent as well.
    // Destroying a socket says goodbye with 1000 instead of cutting. A handler that throws loses
    // its own "and then: " line, but the connection goes on to the server's goodbye. Closing or
    // destroying in the handler for "closed" adds no second ending.
    const Case cases[] = {
        {"open", close, {"open", "and then: ", "closed 4000 enough"}, "closed 4000 enough"},
        {"open", destroy, {"open", "and then: "}, "closed 1000 "},
        {"open", fail, {"open", "one", "two", "closed 4001 bye"}, "closed 4001 bye"},
        {"message", close, {"open", "one", "and then: one", "closed 4000 enough"}, "closed 4000 enough"},
        {"message", destroy, {"open", "one", "and then: one"}, "closed 1000 "},
        {"message", fail, {"open", "one", "two", "closed 4001 bye"}, "closed 4001 bye"},
        {"closed", close, {"open", "one", "two", "closed 4001 bye", "and then: bye"}, "closed 4001 bye"},
        {"closed", destroy, {"open", "one", "two", "closed 4001 bye", "and then: bye"}, "closed 4001 bye"},
    };
    LogLines log;
    Table table;
    for (const Case& rude : cases) {
        Rude player(table.server.Address("ws"), rude.when, rude.act);
        Frame();
        // Empty when the player has already left in the frame before, as happens in the cases that
        // close or destroy on "open".
        if (table.last) {
            table.last->Send("one");
            table.last->Send("two");
        }
        Frame();
        if (table.last) table.last->Close(4001, "bye");
        Frame();
        EXPECT_EQ(player.lines, rude.lines) << rude.when;
        EXPECT_EQ(table.diary.Take().back(), rude.server) << rude.when;
    }
    // The exceptions were caught on the way and logged, as none of them came out of Frame.
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("a broken screen")));

    Rude player("ws://127.0.0.1:1", "error", destroy);
    Frame();
    EXPECT_THAT(player.lines, ElementsAre("error: Connection refused", "and then: Connection refused"));
}

TEST_F(WebSocketTest, trying_again_at_once_or_talking_without_end_does_not_stop_the_game) {
    // Replaces its socket from within that socket's own error handler, and answers each text with
    // another, so neither must keep a frame from ending.
    struct Stubborn : Host {
        Own<WebSocket> socket;
        std::string url;
        int tries = 0;

        void Connect() {
            ++tries;
            socket = Make<WebSocket>(WebSocketSettings{.url = url});
            socket->OnError.Add(this, &Stubborn::Failed);
            socket->OnMessage.Add(this, &Stubborn::Reply);
        }
        void Failed(const std::string&) { Connect(); }
        // Ten letters at most, or the text would grow with each "again ": "again hello" goes back
        // as "again hell", and "again again hell" as "again agai".
        void Reply(const std::string& text) { socket->Send(text.substr(0, 10)); }
    } stubborn;

    stubborn.url = "ws://127.0.0.1:1";
    stubborn.Connect();
    for (int i = 0; i < 5; ++i) Frame();
    // One try from the call above and one in each of the 5 frames: a socket made in a handler
    // fails in the next frame at the earliest, not in the same one.
    EXPECT_EQ(stubborn.tries, 6);

    Table table;
    stubborn.url = table.server.Address("ws");
    // In the first frame the last try at the old address fails and Failed connects to the new one;
    // the second frame opens it.
    for (int i = 0; i < 2; ++i) Frame();
    ASSERT_TRUE(stubborn.socket->IsOpen());
    stubborn.socket->Send("hello");
    Frame();
    EXPECT_TRUE(stubborn.socket->IsOpen());
}

TEST_F(WebSocketTest, a_server_that_stops_cuts_its_players) {
    auto table = std::make_unique<Table>();
    Player player(table->server.Address("ws"));
    Frame();
    // Destroys the server while the player is connected, which the player is told as a cut and not
    // as a goodbye.
    table = nullptr;
    Frame();
    EXPECT_THAT(player.lines, ElementsAre("open", "error: the connection was cut"));
}

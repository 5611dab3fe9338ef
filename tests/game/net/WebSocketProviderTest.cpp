/*
 * Runs a connection against a small local server and checks what leaves it, in which order and how
 * fast, who hears the replies, and when it is opened again. Owner subscribes to its events and
 * writes them down as lines; the callbacks made by Hear write into the same list, so the order
 * between them can be compared. Open creates the connection and then its Owner, before the first
 * frame runs, so that the opening is heard too. Take and TakeNames empty what they return, so
 * tests often call Take just to drop the lines of the opening.
 */
#include "game/net/WebSocketProvider.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/Frames.h"
#include "game/data/DataService.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "tests/DataFolder.h"
#include "tests/LogLines.h"
#include "tests/game/net/SmallServer.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// Writes down what a connection tells its owner.
struct Owner : Host {
    std::vector<std::string> lines;
    bool isConfused = false;

    explicit Owner(WebSocketProvider& connection) {
        connection.OnSocketStatusChanged.Add(this, &Owner::ChangeStatus);
        connection.OnServerResponse.Add(this, &Owner::Read);
        connection.OnReloginNeeded.Add(this, &Owner::Relogin);
        connection.OnSignedOut.Add(this, &Owner::SignOut);
        connection.OnUnanswered.Add(this, &Owner::GiveUp);
    }
    std::vector<std::string> Take() { return std::exchange(lines, {}); }
    ResponseAction Hear(const std::string& name) {
        const auto write = [=, this](const WebResponse& reply) {
            // A reply with code 1 is still shown by its text. The error is shown where no reply
            // came, as in "xp: Relogin needed".
            lines.push_back(name + ": " + (reply.IsOk() ? reply.text : reply.error));
        };
        return {this, write};
    }

private:
    void ChangeStatus(InternalSocketStatus status) {
        lines.emplace_back(EnumNames<InternalSocketStatus>::Of(status));
    }
    void Read(const Json& message) {
        // Written before the throw, so a test can count the messages that were delivered even
        // while reading them fails.
        lines.push_back(message.Print());
        if (isConfused) throw std::runtime_error("it cannot be read");
    }
    void Relogin() { lines.push_back("relogin"); }
    void SignOut() { lines.push_back("sign out"); }
    void GiveUp(const ResponseAction& action) {
        // Requests sent without a callback are passed over, so a line here stands for somebody who
        // was waiting. The action itself is not called.
        if (action) lines.emplace_back("unanswered");
    }
};

class WebSocketProviderTest : public testing::Test {
protected:
    WebSocketProviderTest() {
        Clock::UseSteps();
        Services::Clear();
        Services::Add<IDataService>(Make<DataService>());
        SocialWrapperBase::SaveInternal("key", "ann", "token-of-ann");
    }
    ~WebSocketProviderTest() override { Services::Clear(); }

    static void Wait(double seconds) {
        // Runs whole frames and may go past the time by part of one: 0.12 seconds take three
        // frames.
        for (double time = 0; time < seconds; time += 0.05) Frames::Run(0.05);
    }
    void Open(bool forReconnecting = false) {
        connection = Make<WebSocketProvider>("main", server.Address(),
                                             Header{"auth", R"({"token":"token-of-ann"})"}, forReconnecting);
        // The old connection is already gone here when a test opens a second one, and the old
        // Owner is replaced after it.
        owner = Make<Owner>(*connection);
        Frames::Run(0.05);
    }

    DataFolder folder;
    SmallServer server;
    Own<WebSocketProvider> connection;
    Own<Owner> owner;
};

}

TEST_F(WebSocketProviderTest, a_request_is_sent_with_its_name_its_number_and_the_players_token) {
    Open();
    EXPECT_EQ(HeaderValue(server.upgrade.headers, "auth"), R"({"token":"token-of-ann"})");
    EXPECT_EQ(HeaderValue(server.upgrade.headers, "Sec-WebSocket-Protocol"), "Echo");
    connection->Send("rateUs", Json::Parse(R"({"value":5,"reason":"\"fun\""})"));
    // A token in the options takes the place of the player's own.
    connection->Send("play", {}, {}, {.token = "other"});
    // A token in the body is kept even if it is empty, and no second one is added.
    connection->Send("pass", Json::Parse(R"({"token":""})"));
    Wait(1);
    ASSERT_EQ(server.requests.size(), 3u);
    // The first number is not fixed, so it is read from the first request. The next two must
    // follow it without a gap.
    const std::int64_t id = server.requests[0]["msgId"].Whole();
    EXPECT_EQ(server.requests[0].Print(), R"({"value":5,"reason":"\"fun\"","msg":"rateUs","msgId":)" +
                                              std::to_string(id) + R"(,"token":"token-of-ann"})");
    EXPECT_EQ(server.requests[1].Print(),
              R"({"msg":"play","msgId":)" + std::to_string(id + 1) + R"(,"token":"other"})");
    EXPECT_EQ(server.requests[2].Print(),
              R"({"token":"","msg":"pass","msgId":)" + std::to_string(id + 2) + "}");
}

TEST_F(WebSocketProviderTest, five_requests_a_second_leave_and_urgent_ones_first) {
    Open();
    connection->Send("rooms");
    connection->Send("profile");
    connection->Send("xp");
    // Among urgent requests the last one leaves first, so "closeMe" overtakes "play", and both
    // overtake the three that were queued before them.
    connection->Send("play", {}, {}, {.highPriority = true});
    connection->Send("closeMe", {}, {}, {.highPriority = true});
    struct Moment {
        double seconds;
        std::vector<std::string> requests;
    };
    // Five a second means a pause of 0.2 seconds. The names arrive by 0.1, 0.3 and 0.5 seconds,
    // nothing by 0.7, then "profile" by 0.9 and "xp" by 1.1.
    const Moment moments[] = {{0.1, {"closeMe"}}, {0.2, {"play"}}, {0.2, {"rooms"}},
                              {0.2, {}}, // before a profile the pause is twice as long
                              {0.2, {"profile"}}, {0.2, {"xp"}},   {1, {}}};
    for (const Moment& moment : moments) {
        Wait(moment.seconds);
        EXPECT_EQ(server.TakeNames(), moment.requests);
    }
}

TEST_F(WebSocketProviderTest, a_unique_request_joins_one_that_still_waits) {
    Open();
    connection->Send("play", {}, owner->Hear("first"), {.isUnique = true});
    // Names are compared without regard to case. The request goes out once, as the first one wrote
    // it, and both callbacks hear the one reply.
    connection->Send("PLAY", {}, owner->Hear("second"), {.isUnique = true});
    owner->Take();
    Wait(0.1);
    EXPECT_THAT(server.TakeNames(), ElementsAre("play"));
    const std::vector<std::string> lines = owner->Take();
    // Two lines come from the callbacks and the third from the Owner, who hears the message as
    // well.
    ASSERT_EQ(lines.size(), 3u);
    EXPECT_THAT(lines[0], HasSubstr("first: "));
    EXPECT_THAT(lines[1], HasSubstr("second: "));
    // Joining is possible just while the earlier request is still in the queue. That one has left,
    // so this one is sent by itself.
    connection->Send("play", {}, {}, {.isUnique = true});
    Wait(0.3);
    EXPECT_THAT(server.TakeNames(), ElementsAre("play")) << "the first one had left";
}

TEST_F(WebSocketProviderTest, a_reply_goes_to_who_asked_and_then_to_the_owner_as_all_messages_do) {
    Open();
    server.replies["xp"] = Json::Parse(R"({"code":1})");
    server.replies["debugLog"] = Json::Parse(R"({"code":2})");
    connection->Send("xp", {}, owner->Hear("xp"));
    // Its callback must stay silent although the server replies. Only the Owner's line appears,
    // which makes three lines for two requests and not four.
    connection->Send("debugLog", {}, owner->Hear("debugLog"), {.needResponse = false});
    owner->Take();
    Wait(0.5);
    const std::string id = std::to_string(server.requests[0]["msgId"].Whole());
    const std::string next = std::to_string(server.requests[1]["msgId"].Whole());
    EXPECT_THAT(owner->Take(),
                ElementsAre("xp: {\"code\":1,\"msgId\":" + id + "}", "{\"code\":1,\"msgId\":" + id + "}",
                            "{\"code\":2,\"msgId\":" + next + "}"));
    // Messages that nobody asked for reach the Owner unchanged, even with a number that belongs to
    // no request.
    for (const char* push : {R"({"event":"pass"})", R"({"event":"pong"})", R"({"msgId":12345})"}) {
        server.Say(push);
        Wait(0.1);
        EXPECT_THAT(owner->Take(), ElementsAre(push));
    }
}

TEST_F(WebSocketProviderTest, what_is_no_message_is_logged_and_ignored) {
    Open();
    owner->Take();
    // Some of these are valid JSON, but a message has to be an object.
    for (const char* text : {"", "hello", "[1,2]", "7", "{\"code\":", "null", "\"text\""}) {
        // Made anew for each text, so a line logged for an earlier one cannot pass for this one.
        const LogLines log;
        server.Say(text);
        Wait(0.1);
        EXPECT_THAT(owner->Take(), IsEmpty()) << text;
        EXPECT_THAT(log.lines, Contains(HasSubstr("No message"))) << text;
    }
    // An empty object is not told to the Owner either, and the connection stays open.
    server.Say("{}");
    Wait(0.1);
    EXPECT_THAT(owner->Take(), IsEmpty()) << "nothing is said";
    EXPECT_EQ(connection->SocketStatus(), InternalSocketStatus::Opened);
}

TEST_F(WebSocketProviderTest, an_error_of_who_hears_a_reply_is_logged_and_the_others_still_hear) {
    Open();
    owner->Take();
    const ResponseAction fail = [](const WebResponse&) { throw std::runtime_error("a screen has gone"); };
    connection->Send("play", {}, fail, {.isUnique = true});
    // Joins the request whose first callback throws. This callback and the Owner must still be
    // reached, which makes the two lines below.
    connection->Send("play", {}, owner->Hear("play"), {.isUnique = true});
    const LogLines log;
    Wait(0.1);
    EXPECT_THAT(log.lines, Contains(HasSubstr("a screen has gone")));
    EXPECT_EQ(owner->Take().size(), 2u);
    // Repeats the number of a request that was already answered. Its callbacks are used up, so
    // just the Owner hears it.
    server.Say(R"({"msgId":)" + std::to_string(server.requests[0]["msgId"].Whole()) + "}");
    Wait(0.1);
    EXPECT_EQ(owner->Take().size(), 1u) << "the reply was heard once";

    ExpectError("it cannot be read"); // also when the log tells how often
    owner->isConfused = true;
    // Two messages are sent before a frame runs. The error in reading the first must neither
    // swallow the second nor make the connection start over, so there is still one guest.
    server.Say(R"({"event":"pass"})");
    server.Say(R"({"event":"pass"})");
    Wait(0.1);
    EXPECT_EQ(owner->Take().size(), 2u) << "what is wrong with one message is not with the next";
    EXPECT_EQ(server.guests, 1);
}

// The owner forgets the account, and with it the lists of the connection.
TEST_F(WebSocketProviderTest, all_who_wait_hear_that_the_player_must_sign_in_again) {
    struct Case {
        const char* message;
        const char* heard;
    };
    for (const Case& at : {Case{R"({"code":102})", "relogin"}, {R"({"event":"signedOut"})", "sign out"}}) {
        Open();
        // A missing reply keeps the server quiet, so both requests are still waiting when the
        // message comes.
        server.replies["xp"] = server.replies["rooms"] = {};
        connection->Send("xp", {}, owner->Hear("xp"));
        connection->Send("rooms", {}, owner->Hear("rooms"));
        // Emptying the lists from within the event must not keep the two waiting requests from
        // hearing that they failed.
        connection->OnReloginNeeded.Add(connection.get(), &WebSocketProvider::ClearLists);
        connection->OnSignedOut.Add(connection.get(), &WebSocketProvider::ClearLists);
        Wait(0.5);
        owner->Take();
        server.Say(at.message);
        Wait(0.1);
        EXPECT_THAT(owner->Take(), ElementsAre(at.heard, "xp: Relogin needed", "rooms: Relogin needed"));
        const int guests = server.guests;
        // A broken line is normally opened again after a second. After this message it must stay
        // down, so the number of guests does not change in three.
        server.guest->Drop();
        Wait(3);
        EXPECT_EQ(server.guests, guests) << "he would be told the same again";
    }
}

TEST_F(WebSocketProviderTest, a_broken_connection_is_opened_anew_each_second_and_gives_up_what_waited) {
    Open();
    connection->Send("xp", {}, owner->Hear("xp"));
    server.guest->Drop();
    // Just short of the second after which it is opened again, so "OpenedReconnect" must not be
    // among the lines yet.
    Wait(0.9);
    EXPECT_THAT(owner->Take(), ElementsAre("Opened", "unanswered", "ClosedAfterError"));
    // Sent while there is no line. Unlike "xp", which was given up with the old one, it waits and
    // leaves over the next.
    connection->Send("rooms");
    Wait(0.4);
    EXPECT_THAT(owner->Take(), Contains("OpenedReconnect"));
    EXPECT_THAT(server.TakeNames(), ElementsAre("rooms"));

    // The pause stays at a second however often the line breaks; if it grew, 1.2 seconds would
    // soon be too short.
    for (int again = 0; again < 5; ++again) {
        server.guest->Drop();
        Wait(1.2);
        EXPECT_THAT(owner->Take(), ElementsAre("ClosedAfterError", "OpenedReconnect"));
    }
    server.guest->Drop();
    Wait(0.5);
    // Let go during the pause, when the next opening is already due.
    connection = nullptr;
    Wait(3);
    // The first guest, one after the first break and five from the loop make seven. The last break
    // must not add an eighth.
    EXPECT_EQ(server.guests, 7) << "nobody comes back for a connection that was let go";
}

TEST_F(WebSocketProviderTest, a_server_that_cannot_be_reached_is_tried_again_until_it_can) {
    // With this flag even the first opening is reported as a reconnection.
    Open(true);
    EXPECT_THAT(owner->Take(), ElementsAre("OpenedReconnect")) << "it takes the place of a broken one";
    connection = Make<WebSocketProvider>("main", "http://127.0.0.1:1/", Header{"auth", "{}"});
    owner = Make<Owner>(*connection);
    const LogLines log;
    Wait(5);
    EXPECT_THAT(owner->Take(), ElementsAre("ClosedAfterError")) << "told once";
    // It tries about once a second and logs each failure, so five seconds give at least four
    // lines, while the Owner is told of the change once.
    EXPECT_GE(
        std::ranges::count_if(
            log.lines, [](const std::string& line) { return line.find("Web socket error") != line.npos; }),
        4);
}

TEST_F(WebSocketProviderTest, a_connection_that_was_closed_in_order_stays_closed) {
    // Whichever side closes, the status is "Closed" and not "ClosedAfterError", and nobody comes
    // back within five seconds, although a broken line would have been opened again after one.
    for (const bool byServer : {true, false}) {
        Open();
        const int guests = server.guests;
        if (byServer) {
            server.guest->Close(1000, "closeMe");
        } else {
            connection->CloseSocket();
        }
        Wait(5);
        EXPECT_THAT(owner->Take(), ElementsAre("Opened", "Closed"));
        EXPECT_EQ(server.guests, guests);
    }
}

TEST_F(WebSocketProviderTest, logs_show_no_token) {
    // Listens before the connection is made, so the token in the header of the upgrade is covered
    // too.
    const LogLines log;
    Open();
    connection->Send("play");
    Wait(0.2);
    server.Say(R"({"event":"profile","token":"token-of-ann","userKey":"secret"})");
    Wait(0.1);
    // These three show that messages are logged when queued, sent and received. Without them the
    // two checks below would also hold for an empty log.
    EXPECT_THAT(log.lines, Contains(HasSubstr("Queueing message: {\"msg\":\"play\"")));
    EXPECT_THAT(log.lines, Contains(HasSubstr("CLIENT : {\"msg\":\"play\"")));
    EXPECT_THAT(log.lines, Contains(HasSubstr("SERVER : {\"event\":\"profile\"")));
    EXPECT_THAT(log.lines, Each(Not(HasSubstr("token-of-ann"))));
    EXPECT_THAT(log.lines, Each(Not(HasSubstr("secret"))));
}

TEST_F(WebSocketProviderTest, a_new_player_is_known_from_the_servers_first_word) {
    Open();
    UserData& user = Services::Get<IDataService>()->User();
    server.Say(R"({"newUser":true,"event":"profile"})");
    Wait(0.1);
    EXPECT_TRUE(user.isNewUser);
    // The flag follows the value in both directions, and the message needs no event to be
    // understood.
    server.Say(R"({"newUser":false})");
    Wait(0.1);
    EXPECT_FALSE(user.isNewUser);
}

/*
 * Lets the client talk to a small server: what comes in is kept until RecvString takes it, one
 * message at a call, and a connection that fails leaves its reason in Error.
 */
#include "game/shelf/net/WebSocketEngineClient.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "tests/game/net/SmallServer.h"

#include <gtest/gtest.h>

TEST(WebSocketEngineClient, messages_wait_until_they_are_asked_for) {
    Clock::UseSteps();
    SmallServer server;
    WebSocketEngineClient client(server.server.Address("ws"));
    client.Start(client.Connect());
    Frames::Run(0.1);
    EXPECT_EQ(client.RecvString(), std::nullopt);
    server.Say("first");
    server.Say("second");
    client.SendString(R"({"msg":"play"})");
    Frames::Run(0.1);
    EXPECT_EQ(client.RecvString(), "first");
    EXPECT_EQ(client.RecvString(), "second");
    EXPECT_EQ(server.TakeNames(), std::vector<std::string>{"play"});
    client.Close();
    // The server sees the guest leave only when frames run after Close.
    Frames::Run(0.1);
    EXPECT_FALSE(server.guest);
    EXPECT_EQ(client.Error(), "");
}

TEST(WebSocketEngineClient, it_tells_why_there_is_no_connection) {
    Clock::UseSteps();
    EXPECT_THROW(WebSocketEngineClient("http://127.0.0.1"), std::invalid_argument);
    WebSocketEngineClient client("ws://127.0.0.1:1");
    const Handle connecting = client.Start(client.Connect());
    // The handle turns false when connecting has ended; the limit of ten keeps a hanging one from
    // stopping the tests.
    for (int frame = 0; frame < 10 && connecting; ++frame) Frames::Run(0.1);
    EXPECT_FALSE(connecting);
    EXPECT_NE(client.Error(), "");
}

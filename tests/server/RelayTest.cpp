/*
 * Starts a server behind a relay and lets a scripted player, who knows the relay's address alone,
 * sign in, reach the menu and make a move at a table.
 */
#include "tests/server/Relay.h"
#include "tests/server/ServerTest.h"

using RelayTest = ServerTest;

TEST_F(RelayTest, leads_players_to_the_menu_and_to_the_tables) {
    // Relay and server each need the other's address. The first server therefore lends its port:
    // the relay is made for it, then it stops and a second one starts on the same port with the
    // relay's address.
    const Own<Relay> relay = Make<Relay>(server->Address());
    const int port = server->Port();
    Stop();
    server = Make<GameServer>(GameServerSettings{.data = folder.path / "server",
                                                 .port = port,
                                                 .relay = "X-Forwarded-For",
                                                 .publicAddress = relay->Address()});
    const HttpResult settings = Http::Get(relay->Address() + "/init");
    EXPECT_TRUE(WaitUntil(5, [&] { return settings.IsDone(); }));
    EXPECT_EQ(Json::Parse(settings.Value().text)["server"].Text(), relay->Address());

    Own<ScriptedPlayer> player = Make<ScriptedPlayer>(relay->Address());
    player->SignIn("register/guest?avatarId=hat&userName=Ana");
    EXPECT_TRUE(WaitUntil(5, [&] { return player->main && player->main->IsOpen(); }));
    Choose(*player, roomForTwo);
    EXPECT_TRUE(WaitUntil(60, [&] { return player->moves > 0; }));
    // The room has to name the relay's port, or the line to the table would go around the relay.
    EXPECT_EQ(player->room["gameServer"]["port"].Whole(), Url::Parse(relay->Address()).port);
}

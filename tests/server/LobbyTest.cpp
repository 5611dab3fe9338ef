#include "server/Lobby.h"
#include "tests/server/ServerTest.h"

using LobbyTest = ServerTest;

// The server has let go of the line before, if its player entered late.
TEST_F(LobbyTest, keeps_nothing_of_who_has_gone) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const Own<Lobby> lobby = Make<Lobby>();
    lobby->Enter(*server->LinesOf(ana->id)[0]);
    EXPECT_EQ(lobby->Everybody().size(), 1);
    ana->main.reset();
    EXPECT_TRUE(WaitUntil(5, [&] { return server->LinesOf(ana->id).empty(); }));
    EXPECT_EQ(lobby->Everybody().size(), 0);
}

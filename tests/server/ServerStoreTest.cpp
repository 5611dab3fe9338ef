#include "server/ServerStore.h"
#include "tests/server/ServerTest.h"

using ServerStoreTest = ServerTest;

TEST_F(ServerStoreTest, that_has_lost_an_account_takes_nobody_else_along) {
    const Own<ScriptedPlayer> ana = Guest("Ana"), bob = Guest("Bob");
    for (ScriptedPlayer* player : {ana.get(), bob.get()}) Choose(*player, roomForTwo);
    EXPECT_TRUE(WaitUntil(60, [&] { return ana->moves > 0 && bob->moves > 0; }));
    Stop();
    ServerStore(folder.path / "server").accounts.Remove(bob->id);
    Restart();

    const int moves = ana->moves;
    EXPECT_TRUE(WaitUntil(300, [&] { return ana->moves > moves + 2; })) << "a bot has his seat";
}

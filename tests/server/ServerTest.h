#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "game/data/LogProvider.h"
#include "server/GameServer.h"
#include "tests/DataFolder.h"
#include "tests/server/ScriptedPlayer.h"

#include <gtest/gtest.h>

// A server and its players in one process, on one clock.
class ServerTest : public testing::Test {
protected:
    static constexpr const char* roomForTwo = "573586ead33b868bc1134654";
    static constexpr const char* roomForFour = "5e78ecf7ff6a7156cb891af4";

    // False if it has not come true after so many seconds.
    template<class Condition>
    static bool WaitUntil(double seconds, Condition condition) {
        for (double time = 0; !condition(); time += 0.05) {
            if (time > seconds) return false;
            Frames::Run(0.05);
        }
        return true;
    }
    static void Wait(double seconds) {
        WaitUntil(seconds, [] { return false; });
    }

    Own<ScriptedPlayer> SignIn(std::string_view name) {
        Own<ScriptedPlayer> player = Make<ScriptedPlayer>(server->Address());
        player->Register(name);
        EXPECT_TRUE(WaitUntil(5, [&] { return player->main && player->main->IsOpen(); }));
        return player;
    }
    // The reply to a request of the menu.
    static Json Ask(ScriptedPlayer& player, std::string_view name, Json body = Json::Object()) {
        const int number = player.Ask(name, std::move(body));
        EXPECT_TRUE(WaitUntil(5, [&] { return !player.ReplyTo(number).IsMissing(); })) << name;
        return player.ReplyTo(number);
    }
    void Restart() {
        server.reset();
        server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    }

private:
    const bool isStepped = (Clock::UseSteps(), true); // before all that tells the time

protected:
    DataFolder folder;
    Own<GameServer> server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
};

#pragma once
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "game/basics/LogProvider.h"
#include "server/GameServer.h"
#include "tests/DataFolder.h"
#include "tests/server/ScriptedPlayer.h"

#include <gtest/gtest.h>

// A server and its players in one process, on one clock.
class ServerTest : public testing::Test {
protected:
    static constexpr const char* roomForTwo = "573586ead33b868bc1134654";
    static constexpr const char* roomForFour = "5e78ecf7ff6a7156cb891af4";
    static constexpr int wager = 100;

    ServerTest() {
        Log::SetConsole(false);
        LogProvider::Factory().Level = LogLevel::Warn;
        Random::Seed(1);
        Restart();
    }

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

    Own<ScriptedPlayer> SignIn(const std::string& how) {
        Own<ScriptedPlayer> player = Make<ScriptedPlayer>(server->Address());
        player->SignIn(how);
        EXPECT_TRUE(WaitUntil(5, [&] { return player->main && player->main->IsOpen(); }));
        return player;
    }
    Own<ScriptedPlayer> Guest(const std::string& name) {
        return SignIn("register/guest?avatarId=hat&userName=" + name);
    }

    // The reply to a request of the menu, or of the table.
    static Json Ask(ScriptedPlayer& player, std::string_view name, Json body = Json::Object()) {
        return Await(player, name, player.Ask(name, std::move(body)));
    }
    static Json AskGame(ScriptedPlayer& player, std::string_view name, Json body = Json::Object()) {
        return Await(player, name, player.AskGame(name, std::move(body)));
    }
    // The same over the line that she has now: that of her game, which does not know of it.
    void AskForGame(const ScriptedPlayer& player, std::string_view name, Json body = Json::Object()) const {
        const std::vector<GuestLine*> lines = server->LinesOf(player.id);
        ASSERT_EQ(lines.size(), 1);
        body.Add("msg", name).Add("msgId", -1).Add("token", player.token);
        lines[0]->OnRequest.Raise(*lines[0], body);
    }
    static std::int64_t Chips(ScriptedPlayer& player) {
        return Ask(player, "profile")["dominoChipsAmount"].Whole();
    }
    static void Choose(ScriptedPlayer& player, const char* room) {
        EXPECT_EQ(Ask(player, "chooseRoom", Json::Object().Add("templateId", room))["code"].Whole(-1), 0);
    }

    // The same port again, so that games find their way back.
    void Restart() {
        Stop();
        server = Make<GameServer>(
            GameServerSettings{.data = folder.path / "server", .port = port, .isForDevelopers = true});
        port = server->Port();
    }
    void Stop() {
        server.reset();
        Frames::Run(0.05); // at whose end it is gone
    }

private:
    static Json Await(ScriptedPlayer& player, std::string_view name, int number) {
        EXPECT_TRUE(WaitUntil(5, [&] { return !player.ReplyTo(number).IsMissing(); })) << name;
        return player.ReplyTo(number);
    }

    const bool isStepped = (Clock::UseSteps(), true); // before all that tells the time
    int port = 0;

protected:
    DataFolder folder;
    Own<GameServer> server;
};

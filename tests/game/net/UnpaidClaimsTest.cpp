/*
 * Lets a player earn chips, experience and tokens while the server is out of reach, and checks
 * that they are paid once, to the right account. The game side is a pair of data and network,
 * which KillGame throws away and builds anew to see what outlasts the end of the game. GoOnline
 * saves the account before it connects, and SignOut closes the connection before it forgets the
 * account. What was paid is mostly read from the server, not from the game, since the game may
 * show more than the server has granted.
 */
#include "game/data/UnpaidClaims.h"

#include "engine/net/Http.h"
#include "game/core/DesktopServices.h"
#include "game/data/DataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/net/NetworkService.h"
#include "game/net/SettingsDataMock.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/table/MatchData.h"
#include "server/Claims.h"
#include "tests/server/ServerTest.h"

namespace {

// A phone with the game's own server. Its player earns something while he cannot reach it.
class UnpaidClaimsTest : public ServerTest {
protected:
    UnpaidClaimsTest() {
        AddDesktopServices();
        settings.actualServerUrl = server->Address() + "/";
        StartGame();
    }
    ~UnpaidClaimsTest() override {
        // The network holds a bare pointer to the data, so it has to go first, here as in
        // KillGame.
        network.reset();
        Services::Clear();
    }

    void StartGame() {
        data = Make<DataService>();
        network = Make<NetworkService>(data.get(), &settings);
    }
    void KillGame() {
        network.reset();
        Host::FreeReleased(); // with its connection, which nobody hears any more
        data.reset();
        Frames::Run(0.05);
        folder.Restart();
        StartGame();
    }
    void GoOnline(const ScriptedPlayer& player) {
        SocialWrapperBase::SaveInternal(player.key, player.id, player.token);
        network->AppendMainServer(player.token);
    }
    void SignOut() {
        network->DisposeMainSocket();
        Wait(1);
        SocialWrapperBase::SaveInternal("", "", "");
    }
    // "chips/experience"
    std::string Wealth(ScriptedPlayer& player) {
        // The scripted player asks over a connection of his own, so the game's view of his wealth
        // plays no part.
        player.OpenMain();
        EXPECT_TRUE(WaitUntil(5, [&] { return player.main->IsOpen(); }));
        const Json profile = Ask(player, "profile");
        return profile["dominoChipsAmount"].Print() + "/" + profile["xpAmount"].Print();
    }

    // With a connection or without one yet. The line breaks after its first message, or its second, and so on
    // until nothing is left to say; the game is killed before and after that, or not.
    template<class Earn>
    void EarnWhereverTheLineBreaks(Earn earn, const std::string& wealth, int leastMessages) {
        // The server counts this down and breaks the line when it reaches zero. If a run says
        // seven messages, passes 1 to 7 are cut and pass 8 is not, which ends the loop with
        // messages at 8.
        int& untilCut = server->menuMischief.messagesUntilCut;
        for (const bool isKilled : {false, true}) {
            for (const bool isOnline : {false, true}) {
                int messages = 0;
                for (bool isCut = true; isCut;) {
                    SCOPED_TRACE(fmt::format("message {}{}{}", ++messages, isKilled ? ", killed" : "",
                                             isOnline ? ", online" : ""));
                    const Own<ScriptedPlayer> ana = Guest("Ana");
                    if (isOnline) {
                        GoOnline(*ana);
                        Wait(2);
                    }
                    // This is set after the two seconds above, so the messages of signing in are
                    // not counted when she was online before.
                    untilCut = messages;
                    earn(*ana);
                    // What was earned without a connection has not been sent at this point and
                    // must come back from what was stored.
                    if (isKilled && !isOnline) KillGame();
                    if (!isOnline) GoOnline(*ana);
                    isCut = WaitUntil(5, [&] { return untilCut == 0; });
                    // In the last pass the count has not run out, and would otherwise cut a later
                    // message.
                    untilCut = 0;
                    if (isKilled) {
                        KillGame();
                        GoOnline(*ana);
                    }
                    // Leaves time to connect again and repeat what was not confirmed. A claim that
                    // was paid before the line broke must not be paid twice here.
                    Wait(15);
                    EXPECT_EQ(Wealth(*ana), wealth);
                    SignOut();
                }
                // Guards against a loop that ends early because hardly anything was sent, which
                // would prove nothing.
                EXPECT_GE(messages, leastMessages);
            }
        }
    }

    SettingsDataMock settings;
    Own<DataService> data;
    Own<NetworkService> network;
};

}

TEST_F(UnpaidClaimsTest, are_paid_once_wherever_the_line_breaks_or_the_game_ends) {
    const auto earn = [this](const ScriptedPlayer&) { // by the first match, and one against a robot
        network->GetAfterFirstTutorialReward();
        // The first number arrives as experience and the second as chips.
        network->SendChipsAndXp(125, 90);
    };
    // A guest starts with 250 chips. The 90 of the second match and 1750 for the first make 2090,
    // and the experience is the 125 of the second.
    EarnWhereverTheLineBreaks(earn, "2090/125", 8);
}

TEST_F(UnpaidClaimsTest, are_paid_by_themselves_once_a_slow_server_answers_again) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const std::string before = Wealth(*ana);
    GoOnline(*ana);
    Wait(2);
    server->menuMischief.isSilent = true;
    network->WinDominoChips(10, CurrencyFlowPlace::Ad);
    // Twelve seconds outlast the wait for an answer, so the claim has failed once. Nothing is done
    // after the server speaks again, so the game must repeat it by itself.
    Wait(12);
    server->menuMischief.isSilent = false;
    Wait(12);
    EXPECT_EQ(before, "250/0");
    EXPECT_EQ(Wealth(*ana), "260/0");
}

TEST_F(UnpaidClaimsTest, wait_for_the_account_that_has_earned_them) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const Own<ScriptedPlayer> bob = Guest("Bob");
    // What was earned without an account goes to the first one that signs in: Ana has 250 + 10
    // chips and 25 experience.
    network->SendChipsAndXp(25, 0); // by nobody yet
    network->WinDominoChips(10, CurrencyFlowPlace::Ad);
    GoOnline(*ana);
    Wait(4);
    server->menuMischief.isSilent = true;
    network->SendChipsAndXp(100, 90);
    Wait(2);
    SignOut();
    // The server answers again while Bob is there, so Ana's open claim would be paid to him if it
    // were not tied to her account.
    server->menuMischief.isSilent = false;
    GoOnline(*bob);
    Wait(2);
    SignOut();
    EXPECT_EQ(Wealth(*bob), "250/0");
    EXPECT_EQ(Wealth(*ana), "260/25");
    GoOnline(*ana);
    Wait(2);
    // Her 90 chips and 100 experience arrive now: 260 + 90 and 25 + 100.
    EXPECT_EQ(Wealth(*ana), "350/125");
}

TEST_F(UnpaidClaimsTest, for_prizes_are_paid_once_too) {
    const auto earn = [this](const ScriptedPlayer& ana) {
        // Saved before the prizes are won, so they belong to her even in the passes without a
        // connection.
        SocialWrapperBase::SaveInternal(ana.key, ana.id, ana.token);
        network->WinDominoChips(1500, CurrencyFlowPlace::BeforeMatchmakingSpinwheel);
        network->WinDominoChips(300, CurrencyFlowPlace::FreeChipsRouletteView);
        network->WinDominoChips(200, CurrencyFlowPlace::Ad);
    };
    // 250 + 1500 + 300 + 200 makes 2250.
    EarnWhereverTheLineBreaks(earn, "2250/0", 4);
}

// They were watched before she had an account, for example.
TEST_F(UnpaidClaimsTest, for_videos_are_paid_by_themselves_once_these_can_have_ended) {
    for (const bool isKilled : {false, true}) {
        const Own<ScriptedPlayer> ana = Guest("Ana");
        GoOnline(*ana);
        Wait(1);
        for (int i = 0; i < 4; ++i) network->WinTokens(1, CurrencyFlowPlace::Ad);
        Wait(1);
        // The claims have been made, but a second is too short for a video, so she still has the
        // one token she began with.
        EXPECT_EQ(server->AccountOf(ana->id)->tokens, 1);
        if (isKilled) {
            KillGame();
            Restart();
            GoOnline(*ana);
        }
        // Four claims made at once are granted no faster than four videos could be watched one
        // after another.
        Wait(4 * Claims::secondsOfVideo);
        EXPECT_EQ(server->AccountOf(ana->id)->tokens, 1 + 4);
        SignOut();
    }
}

// The server has moved since the match, and cannot be told of it in the meantime.
TEST_F(UnpaidClaimsTest, for_a_part_of_a_stake_wait_until_the_server_knows_that_it_was_lost) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    GoOnline(*ana);
    Wait(2);
    // The stake can be lost on the server only if the server knows the room, so the room is
    // started there and not made up.
    const HttpResult room = Http::Get(fmt::format("{}v1/start-room?templateId={}&token={}",
                                                  settings.actualServerUrl, roomForTwo, ana->token));
    ASSERT_TRUE(WaitUntil(5, [&] { return room.IsDone(); }));
    data->OfflineRoom().offlineRoomId = Json::Parse(room.Value().text)["roomId"].Text();
    data->Match().players.resize(1);
    data->Match().gameWinnerId = "bot";

    // Nobody answers at this address, so the result is stored. The open connection is not affected
    // and can still carry claims.
    const std::string present = std::exchange(settings.actualServerUrl, "http://127.0.0.1:9/");
    const AsyncResult<bool> isKnown = network->FinishDrawOrBlockMatch(true);
    ASSERT_TRUE(WaitUntil(5, [&] { return isKnown.IsDone(); }));
    network->WinDominoChips(50, CurrencyFlowPlace::MatchResultRefund);
    network->WinDominoChips(10, CurrencyFlowPlace::Ad);
    Wait(2);
    // The 10 are paid at once, 250 + 10, although the refund claimed before them is still waiting.
    EXPECT_EQ(data->User().dominoChipsAmount, 260);
    settings.actualServerUrl = present;
    network->ClaimEarnings();
    Wait(3);
    // The server must hear of the lost match first and take the wager. Then the refund of 50 is
    // granted as a part of it.
    EXPECT_EQ(data->User().dominoChipsAmount, 260 - wager + 50);
}

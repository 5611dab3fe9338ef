/*
 * Follows the connections to the main server and to a table while the test's servers drop them,
 * close them or refuse a request. What happens after a loss depends on how it came about: a
 * dropped line is opened again, but not after the player has left or signed in elsewhere, and at a
 * table the state of the game counts as well. Tests read this from the servers' guests, a number
 * that grows with each new connection, and from the names of the requests received. Taking the
 * names empties them, so each check covers the time since the last.
 */
#include "game/net/NetworkService.h"

#include "engine/store/Preferences.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/RoomData.h"
#include "game/match/level/Level.h"
#include "game/social/signin/SocialManager.h"
#include "game/table/MatchData.h"
#include "tests/LogLines.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::Each;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::IsSupersetOf;
using testing::Not;

namespace {

// Counts an event that has no arguments. Take sets the count back to zero, so each check is about
// what came since the one before.
struct Counter : Host {
    int count = 0;
    void Count() { ++count; }
    int Take() { return std::exchange(count, 0); }
};

class NetworkServiceTest : public OnlinePlayer {
protected:
    // A match that runs on the server.
    void Play() {
        ComeToTable();
        // A started Level together with GameState::Game is what the tests below treat as a running
        // match, one worth coming back to when the line is lost.
        level = &SceneObject::New("level").Add<Level>();
        level->IsNetworkGameStarted = true;
        ShowHub(GameState::Game);
    }
    Ref<Level> level;
};

}

TEST_F(NetworkServiceTest, a_player_is_signed_in_while_his_connection_is_open_or_comes_back) {
    Counter changes;
    Counter completions;
    network.OnIsSignInValueChanged.Add(&changes, &Counter::Count);
    network.OnSignInComplete.Add(&completions, &Counter::Count);
    SignIn();
    // The token travels as JSON in a header of the request that opens the connection, so the
    // server knows the player before the first message.
    const Json who = Json::Parse(HeaderValue(server.upgrade.headers, "auth"));
    EXPECT_EQ(who["token"].Text(), "token-of-ana");
    EXPECT_FALSE(who["deviceHash"].Text().empty());
    EXPECT_TRUE(network.IsSignInComplete());
    EXPECT_EQ(changes.Take(), 1);
    EXPECT_EQ(completions.Take(), 1);
    EXPECT_FALSE(MainManager::I->LostConnectionMain());
    Wait(2);
    EXPECT_THAT(server.TakeNames(), IsSupersetOf({"profile", "rooms"}));

    server.guest->Drop();
    Wait(0.5);
    EXPECT_TRUE(MainManager::I->LostConnectionMain());
    Wait(1);
    EXPECT_FALSE(MainManager::I->LostConnectionMain());
    // A lost line does not sign the player out, so coming back raises no change of that value.
    // OnSignInComplete does come again, and the game asks anew for profile and rooms.
    EXPECT_EQ(changes.Take(), 0);
    EXPECT_EQ(completions.Take(), 1);
    Wait(2);
    EXPECT_THAT(server.TakeNames(), IsSupersetOf({"profile", "rooms"})) << "something may have changed";

    server.guest->Close(1000); // as whoever stands in between may do
    Wait(0.5);
    EXPECT_TRUE(MainManager::I->LostConnectionMain());
    Wait(1);
    EXPECT_FALSE(MainManager::I->LostConnectionMain());
    // The first connection and one return after each of the two losses.
    EXPECT_EQ(server.guests, 3);
}

TEST_F(NetworkServiceTest, a_player_who_has_left_or_signed_in_elsewhere_does_not_come_back) {
    const auto leave = [this] { network.DisposeMainSocket(); };
    const auto hearOfOther = [this] { server.Say(R"({"event":"signedOut"})"); };
    const auto drop = [this] { server.guest->Drop(); };
    const auto close = [this] { server.guest->Close(1000); };
    const auto closeForOther = [this] { server.guest->Close(1000, "signedOut"); };
    using Deed = std::function<void()>;
    // The first deed makes the end final and the second ends the connection itself. In the last
    // pair the reason "signedOut" is enough, while a close with the same 1000 and no reason is
    // followed by a return in the test above.
    for (const auto& [first, second] : {std::pair<Deed, Deed>{leave, close},
                                        {leave, drop},
                                        {hearOfOther, close},
                                        {hearOfOther, drop},
                                        {[] {}, closeForOther}}) {
        SignIn();
        // Each pass signs in again and adds to the number, so it is read after signing in.
        const int guests = server.guests;
        first();
        Wait(0.3);
        second();
        Wait(5);
        EXPECT_FALSE(network.IsSignInComplete());
        EXPECT_EQ(server.guests, guests);
    }
}

TEST_F(NetworkServiceTest, without_a_token_or_a_servers_address_no_connection_is_tried) {
    network.AppendMainServer("");
    settings.actualServerUrl.clear();
    // Opened after the call with the empty token, so both lines come from the call that has a
    // token but finds no address.
    const LogLines log;
    network.AppendMainServer("token-of-ana");
    Wait(5);
    EXPECT_EQ(server.guests, 0);
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("AppendMainServer"), HasSubstr("No game server")));
}

// Has nothing to compare: it passes if the calls get by without a connection.
TEST_F(NetworkServiceTest, without_a_connection_there_is_nothing_to_give_up) {
    network.CleanMainQueue();
    network.SendCloseMeGameSocket();
    network.DisposeMainSocket();
    Wait(1);
}

TEST_F(NetworkServiceTest, the_table_learns_who_comes) {
    data.Player().firstName = "João 🎲";
    ComeToTable();
    ASSERT_EQ(table.guests, 1);
    EXPECT_EQ(HeaderValue(table.upgrade.headers, "game"),
              R"({"roomId":"m1","tableIndex":2,"userId":"ana","name":"Jo\u00e3o \ud83c\udfb2"})");
}

TEST_F(NetworkServiceTest, the_table_is_told_every_two_seconds_that_the_player_is_there) {
    Play();
    network.SendPlay();
    // Asked twice in a row, the table still hears a single play.
    network.SendPlay();
    Wait(1.9);
    EXPECT_THAT(table.TakeNames(), ElementsAre("play"));
    // Now 7.9 seconds have gone by since play, so the signs due after 2, 4 and 6 seconds have come
    // and the one after 8 has not.
    Wait(6);
    EXPECT_THAT(table.TakeNames(), ElementsAre("pi", "pi", "pi"));
    table.guest->Drop();
    Wait(5);
    EXPECT_THAT(table.TakeNames(), IsEmpty()) << "not before the next play";
    // A refused play must not start the signs.
    table.replies["play"] = Json::Parse(R"({"code":1})");
    network.SendPlay();
    Wait(5);
    EXPECT_THAT(table.TakeNames(), ElementsAre("play")) << "who may not play is not there";
}

TEST_F(NetworkServiceTest, a_connection_that_is_given_up_says_goodbye_first) {
    ComeToTable();
    network.SendPlay();
    Wait(1);
    table.TakeNames();
    network.SendToGameSocket("pass");
    // Still waits behind pass when the connection is given up. It is dropped, and closeMe is said
    // in its place.
    network.SendToGameSocket("sendMessage");
    network.DisposeGameSocket();
    Wait(0.5);
    EXPECT_THAT(table.TakeNames(), ElementsAre("pass", "closeMe")) << "what still waits is not said";
    table.guest->Close(1000, "closeMe");
    Wait(5);
    EXPECT_EQ(table.guests, 1);
    EXPECT_THAT(table.TakeNames(), IsEmpty());
}

TEST_F(NetworkServiceTest, a_goodbye_that_waits_is_not_said_to_the_next_table) {
    ComeToTable();
    // The argument puts the goodbye off. Coming to a table again must cancel it, else closeMe
    // would reach the new connection within the three seconds below.
    network.DisposeGameSocket(1);
    ComeToTable();
    Wait(3);
    EXPECT_THAT(table.TakeNames(), IsEmpty());
}

// A server in trouble may close each connection right after it was opened.
TEST_F(NetworkServiceTest, a_table_that_closes_its_connection_in_a_match_is_asked_again_but_not_without_end) {
    Play();
    table.guest->Close(1000);
    Wait(0.2);
    EXPECT_EQ(table.guests, 2) << "at once";
    EXPECT_EQ(network.GameSocketStatus(), InternalSocketStatus::OpenedReconnect);
    // Closes each new connection as soon as it is there. With two guests at the start and about
    // one more a second, five seconds end near seven, within the limits below.
    for (double time = 0; time < 5; time += 0.05) {
        if (table.guest) table.guest->Close(1000);
        Wait(0.05);
    }
    EXPECT_GE(table.guests, 5);
    EXPECT_LE(table.guests, 8) << "once a second";

    ShowHub(GameState::Victory);
    const int guests = table.guests;
    if (table.guest) table.guest->Close(1000);
    Wait(3);
    // One more is allowed, since a new attempt may have begun before the match was over.
    EXPECT_LE(table.guests, guests + 1) << "the match is over";
}

TEST_F(NetworkServiceTest, a_player_who_has_left_a_match_does_not_come_back_to_it_with_the_line) {
    struct Case {
        GameState state;
        bool hasTable;
        bool staysAway;
    };
    data.User().roomId = "m1"; // as the last profile said
    // With a Level but in Loading or Victory the player stays away, as he does in the menu. He
    // comes back to a running match, and to a fast game that is still loading and has no Level
    // yet.
    for (const Case& at : {Case{GameState::MainMenu, false, true}, Case{GameState::Loading, true, true},
                           Case{GameState::Victory, true, true}, Case{GameState::Game, true, false},
                           Case{GameState::LoadingFastGame, false, false}}) {
        SCOPED_TRACE(EnumNames<GameState>::Of(at.state));
        Play();
        network.ReturnToMissedGame();
        Wait(0.5);
        EXPECT_TRUE(cover.isShown);
        ShowHub(at.state);
        if (!at.hasTable) level->Object().DestroyNow();
        table.guest->Drop();
        Wait(0.2);
        EXPECT_FALSE(cover.isShown) << "he can press what tells him of the lost line";
        Wait(1);
        table.TakeNames();
        table.Say(R"({"code":131,"isPaused":false})");
        Wait(0.7);
        EXPECT_EQ(cover.isShown, !at.staysAway);
        // The first thing he says on the new connection decides: closeMe gives the table up, play
        // takes it up again.
        EXPECT_EQ(table.TakeNames().front(), at.staysAway ? "closeMe" : "play");
        EXPECT_EQ(network.IsAwaitingTableInfo(), !at.staysAway);
        // Play makes a new Level on each pass, so the old one has to go, unless the case has
        // destroyed it already.
        if (level) level->Object().DestroyNow();
    }
}

TEST_F(NetworkServiceTest, a_table_that_is_given_up_is_not_waited_for) {
    Play();
    network.ReturnToMissedGame();
    Wait(0.5);
    EXPECT_TRUE(cover.isShown);
    network.DisposeGameSocket();
    Wait(0.1);
    EXPECT_FALSE(cover.isShown);
    EXPECT_FALSE(network.IsAwaitingTableInfo());
}

TEST_F(NetworkServiceTest, the_game_hears_how_good_the_connection_to_the_table_is) {
    Counter bad;
    Counter good;
    network.OnBadConnectionRegistered.Add(&bad, &Counter::Count);
    network.OnGoodConnectionRegistered.Add(&good, &Counter::Count);
    ComeToTable();
    EXPECT_EQ(good.Take(), 1);
    EXPECT_FALSE(MainManager::I->LostConnectionGame());
    table.guest->Drop();
    Wait(0.5);
    EXPECT_EQ(bad.Take(), 1);
    EXPECT_TRUE(MainManager::I->LostConnectionGame());
    // False stands for a connection that is not bad, so the good event is raised. That is just a
    // word on quality: the line is still lost, and LostConnectionGame stays true.
    network.SendConnectionQualityChanged(false);
    EXPECT_EQ(good.Take(), 1);
    EXPECT_TRUE(MainManager::I->LostConnectionGame());
}

TEST_F(NetworkServiceTest, a_token_that_the_server_does_not_know_is_forgotten) {
    SceneObject::New("social").Add<SocialManager>();
    SignIn();
    server.Say(R"({"code":102})");
    Wait(1.5);
    EXPECT_EQ(SocialWrapperBase::GetToken(), "");
}

TEST_F(NetworkServiceTest, who_waits_for_the_table_asks_again_until_it_comes) {
    Play();
    network.ReturnToMissedGame();
    Wait(0.5);
    // Coming back takes two requests, first play and then continueMatch.
    EXPECT_THAT(table.TakeNames(), ElementsAre("play", "continueMatch"));
    EXPECT_TRUE(network.IsAwaitingTableInfo());
    EXPECT_TRUE(cover.isShown);
    Wait(10);
    EXPECT_THAT(table.TakeNames(), Contains("play"));
    network.DeactivateAwaitingTableInfo();
    EXPECT_FALSE(cover.isShown);
    Wait(1);
    // Throws away what was asked while he still waited. After that nothing but the regular sign
    // may come.
    table.TakeNames();
    Wait(15);
    EXPECT_THAT(table.TakeNames(), Each("pi"));
}

TEST_F(NetworkServiceTest, who_may_not_play_any_more_waits_for_no_table) {
    table.replies["play"] = Json::Parse(R"({"code":5})");
    ComeToTable();
    // Shown by hand, so that the last check proves that the refusal takes the cover away.
    cover.Show(true, nullptr);
    network.ReturnToMissedGame();
    Wait(0.5);
    EXPECT_FALSE(network.IsAwaitingTableInfo());
    EXPECT_FALSE(cover.isShown);
}

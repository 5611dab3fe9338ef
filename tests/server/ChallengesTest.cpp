/*
 * Plays both sides of a challenge between friends against the server. One player asks with a room
 * and the friend's id and key, the other answers, and the pushes that reach each are compared as
 * one string of names. Heard empties the list of pushes, so the order of calls matters: a
 * comparison covers just what came since the last one, and calls without a comparison clear the
 * way.
 */
#include "tests/server/ServerTest.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

constexpr std::string_view room = "zezeda-rirav-2";

// Ana and Rui are friends, and both are there.
class ChallengesTest : public ServerTest {
protected:
    Own<ScriptedPlayer> SignInAs(std::string_view name) {
        return SignIn(fmt::format("signin/facebook/test-token-of-{0}?userName={0}", name));
    }
    // The code of the server's reply, 0 when the challenge went out. A reply without a whole
    // number there gives -1, which no test can take for success.
    static std::int64_t Challenge(ScriptedPlayer& one, const ScriptedPlayer& other,
                                  std::string_view templateId = room) {
        return Ask(one, "challenge",
                   Json::Object()
                       .Add("templateId", templateId)
                       .Add("friendId", other.id)
                       .Add("friendKey", other.key))["code"]
            .Whole(-1);
    }
    // 1 accepts and 0 refuses. The reply is not looked at; the wait gives the pushes time to
    // arrive.
    static void Answer(ScriptedPlayer& challenged, const ScriptedPlayer& challenger, int answer) {
        challenged.Ask("challengeAnswer", Json::Object()
                                              .Add("templateId", room)
                                              .Add("challengerId", challenger.id)
                                              .Add("challengerKey", challenger.key)
                                              .Add("answer", answer));
        Wait(0.2);
    }
    // Drops pushes of other kinds along with those it reports. Each name is followed by a space,
    // hence the one at the end of the expected strings.
    static std::string Heard(ScriptedPlayer& player) {
        Wait(0.2);
        std::string names;
        for (const ScriptedPlayer::Push& push : std::exchange(player.pushes, {})) {
            if (push.name.starts_with("challenge")) names += push.name + " ";
        }
        return names;
    }

    Own<ScriptedPlayer> ana = SignInAs("ana");
    Own<ScriptedPlayer> rui = SignInAs("rui");
};

}

TEST_F(ChallengesTest, end_with_the_line_of_either) {
    for (const bool isAccepted : {false, true}) {
        for (const bool hasChallengerGone : {false, true}) {
            SCOPED_TRACE(fmt::format("{} {}", isAccepted, hasChallengerGone));
            EXPECT_EQ(Challenge(*ana, *rui), 0);
            if (isAccepted) Answer(*rui, *ana, 1);
            Heard(*ana), Heard(*rui);
            ScriptedPlayer& gone = hasChallengerGone ? *ana : *rui;
            gone.main.reset();
            // Only a friend who goes before he has answered counts as refusing; in the other three
            // cases the one who stays hears challengeLeft.
            EXPECT_EQ(Heard(hasChallengerGone ? *rui : *ana),
                      isAccepted || hasChallengerGone ? "challengeLeft " : "challengeRejected ");
            gone.OpenMain();
            Wait(0.2);
            // Ana tries the room all the same, and neither may hear within 5 s that it is ready.
            ana->Ask("challengeJoin", Json::Object().Add("roomId", ana->room["roomId"]).Add("tableIndex", 0));
            Wait(5);
            EXPECT_FALSE(ana->HasHeard("roomIsReady") || rui->HasHeard("roomIsReady"));
        }
    }
}

TEST_F(ChallengesTest, end_at_once_when_a_phone_comes_back_over_another_network) {
    EXPECT_EQ(Challenge(*ana, *rui), 0);
    Heard(*rui);
    // Moving keeps the old socket open beside the new one, where a reset would have ended it. It
    // is up to the server to close it, as the last check shows.
    const Own<WebSocket> before = std::move(rui->main); // of which the server does not know that it is broken
    rui->OpenMain();
    EXPECT_EQ(Heard(*ana), "challengeRejected ");
    EXPECT_EQ(Heard(*rui), "") << "it has gone with his line";
    EXPECT_FALSE(before->IsOpen());
}

TEST_F(ChallengesTest, of_two_friends_at_once_never_get_mixed_up) {
    const Own<ScriptedPlayer> mia = SignInAs("mia");
    EXPECT_EQ(Challenge(*ana, *rui), 0);
    // Reads a push without taking it away: both challengeFriend are still counted further down.
    EXPECT_EQ(rui->Heard("challengeFriend")["challengerName"].Text(), "Ana") << "not her name in the game";
    EXPECT_EQ(Challenge(*mia, *rui), 0);
    Answer(*rui, *mia, 0);
    EXPECT_EQ(Heard(*mia), "challengeRejected ");
    EXPECT_EQ(Heard(*ana), "");

    EXPECT_EQ(Challenge(*ana, *mia), 0) << "she asks another friend";
    EXPECT_EQ(Heard(*rui), "challengeFriend challengeFriend challengeLeft ");
    // An answer to a challenge already withdrawn comes back to him alone; Ana, now waiting for
    // Mia, must not notice it.
    Answer(*rui, *ana, 1);
    EXPECT_EQ(Heard(*rui), "challengeLeft ") << "he hears that he is too late";
    EXPECT_EQ(Heard(*ana), "");
    Answer(*mia, *ana, 1);
    EXPECT_EQ(Heard(*ana), "challengeAccepted ");
    Ask(*mia, "challengeLeft");
    EXPECT_EQ(Heard(*ana), "challengeLeft ") << "she has found another match";
}

// Each game waits for an answer by then, and says no to all others.
TEST_F(ChallengesTest, of_two_friends_who_ask_each_other_at_once_are_one_if_it_is_the_same_match) {
    struct Case {
        std::string_view hisRoom;
        std::string_view heard;
    };
    // The same match has to come last, because both join its room after the loop.
    for (const Case& at : {Case{roomForTwo, "challengeRejected "}, Case{room, "challengeAccepted "}}) {
        EXPECT_EQ(Challenge(*ana, *rui), 0);
        EXPECT_EQ(Challenge(*rui, *ana, at.hisRoom), 0);
        Heard(*ana), Heard(*rui);
        // Both say no, yet with the same room this ends in acceptance: two challenges that cross
        // count as a yes from each.
        Answer(*rui, *ana, 0);
        Answer(*ana, *rui, 0);
        EXPECT_EQ(Heard(*ana), at.heard);
        EXPECT_EQ(Heard(*rui), at.heard);
    }
    for (ScriptedPlayer* player : {rui.get(), ana.get()}) {
        player->Ask("challengeJoin",
                    Json::Object().Add("roomId", player->room["roomId"]).Add("tableIndex", 0));
    }
    EXPECT_TRUE(WaitUntil(10, [&] { return ana->HasHeard("roomIsReady") && rui->HasHeard("roomIsReady"); }));
}

TEST_F(ChallengesTest, are_over_for_both_when_the_friend_cannot_pay_the_wager) {
    // Gives Ana chips for the wager, so that it is Rui who is short of them.
    Ask(*ana, "winThing",
        Json::Object().Add("type", "dominoChips").Add("amount", 1000).Add("reason", "debug"));
    // The challenge goes out all the same; that Rui cannot pay comes up only when he accepts.
    EXPECT_EQ(Challenge(*ana, *rui, "night-club-2"), 0);
    Heard(*rui);
    Answer(*rui, *ana, 1);
    EXPECT_EQ(Heard(*ana), "challengeRejected ");
    EXPECT_EQ(Heard(*rui), "challengeLeft ");
}

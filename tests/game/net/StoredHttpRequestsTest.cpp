/*
 * Plays the end of offline matches against a small HTTP server and checks that a result is told
 * again until the server knows it, and no longer. Finish fills in the shared match data, hands the
 * result to the network and lets time pass, while ResultBook notes the query of what arrives and
 * gives the scripted answer. Results that were not accepted go out again at SignIn, so a test
 * changes the answer first, signs in and then looks into the book. Take empties the book, so a
 * look shows what has come since the last one.
 */
#include "game/net/http/StoredHttpRequests.h"

#include "game/data/rooms/OfflineRoomData.h"
#include "game/table/MatchData.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// Where the server writes down the results of matches.
struct ResultBook : Host {
    std::vector<std::string> results;
    std::string answer = R"({"code":0})"; // none at all if it is empty

    AsyncResult<WebAnswer> Write(const WebRequest& request) {
        results.push_back(request.query);
        AsyncResult<WebAnswer> written;
        // A result that is returned without being completed leaves the request open, which is how
        // a server that hangs is played.
        if (!answer.empty()) written.Complete({.text = answer});
        return written;
    }
    std::vector<std::string> Take() { return std::exchange(results, {}); }
};

// Matches against bots, of which the server hears when it can.
class StoredHttpRequestsTest : public OnlinePlayer {
protected:
    StoredHttpRequestsTest() {
        server.server.Answer("/v1/save-room-result", &book, &ResultBook::Write);
        data.Match().players.resize(2);
        data.Match().players[0].Id = "ana";
        data.Match().players[1].Id = "bot";
    }
    AsyncResult<bool> Finish(const std::string& roomId, const std::string& winner = "ana",
                             bool earnXp = true) {
        // The query is made from this shared data, so room and winner must be set before the call.
        // The winner "ana" gives isWinner=true, and "bot" gives isWinner=false.
        data.OfflineRoom().offlineRoomId = roomId;
        data.Match().gameWinnerId = winner;
        AsyncResult<bool> isKnown = network.FinishDrawOrBlockMatch(earnXp);
        Wait(0.2);
        return isKnown;
    }

    ResultBook book;
};

}

TEST_F(StoredHttpRequestsTest, a_result_is_told_until_the_server_knows_it) {
    struct Case {
        const char* answer;
        bool isKnown;
    };
    // Code 0 and error 2 both mean that the server has the result. Error 1 outweighs a code 0
    // beside it, and a text that is no JSON counts as a refusal.
    for (const Case& at :
         {Case{R"({"code":0})", true}, Case{R"({"error":2})", true}, Case{R"({"code":7})", false},
          Case{R"({"error":1,"code":0})", false}, Case{"not now", false}}) {
        book.answer = at.answer;
        const AsyncResult<bool> isKnown = Finish("room 1", "bot");
        EXPECT_TRUE(isKnown.IsDone()) << at.answer;
        EXPECT_EQ(isKnown.Value(), at.isKnown) << at.answer;
        EXPECT_THAT(book.Take(), ElementsAre("roomId=room%201&isWinner=false&earnXp=True")) << at.answer;

        // The server accepts from here on. After code 7 the first sign in brings one stored result
        // and the second none; after code 0 both bring none.
        book.answer = R"({"code":0})";
        SignIn();
        EXPECT_EQ(book.Take().size(), at.isKnown ? 0u : 1u) << at.answer;
        SignIn();
        EXPECT_THAT(book.Take(), IsEmpty()) << at.answer;
    }
}

TEST_F(StoredHttpRequestsTest, results_wait_over_a_restart_and_are_told_in_their_order) {
    const std::string address = std::exchange(settings.actualServerUrl, "");
    for (const char* room : {"first", "second", "third"}) EXPECT_FALSE(Finish(room).Value());
    folder.Restart();
    settings.actualServerUrl = address;
    // A new object cannot remember the three rooms, so what it sends must come from what was
    // stored.
    const Own<StoredHttpRequests> afterRestart = Make<StoredHttpRequests>(network, &settings);
    afterRestart->SendAll();
    Wait(0.5);
    EXPECT_THAT(book.Take(), ElementsAre("roomId=first&isWinner=true&earnXp=True",
                                         "roomId=second&isWinner=true&earnXp=True",
                                         "roomId=third&isWinner=true&earnXp=True"));
}

// The results screen tells it again when the player leaves it.
TEST_F(StoredHttpRequestsTest, experience_that_the_server_does_not_know_of_yet_is_not_lost) {
    book.answer = "not now";
    Finish("m1", "ana", true);
    // Telling m1 again without experience must not overwrite the stored True. m2 was never told
    // with experience, so it stays False.
    Finish("m1", "ana", false);
    Finish("m2", "ana", false);
    book.Take();
    SignIn();
    Wait(0.5);
    EXPECT_THAT(book.Take(),
                ElementsAre("roomId=m1&isWinner=true&earnXp=True", "roomId=m2&isWinner=true&earnXp=False"));
}

TEST_F(StoredHttpRequestsTest, a_server_that_does_not_answer_holds_up_the_sign_in_for_ten_seconds) {
    book.answer = "not now";
    for (const char* room : {"first", "second", "third"}) Finish(room);
    book.answer.clear();
    SignIn();
    // Nine seconds are too few and ten and a half are enough, even with three results stored. The
    // ten seconds therefore cover them together, not one by one.
    Wait(9);
    EXPECT_FALSE(network.IsSignInComplete());
    Wait(1.5);
    EXPECT_TRUE(network.IsSignInComplete());
}

TEST_F(StoredHttpRequestsTest, a_match_without_a_room_is_not_told) {
    // Without a room the answer is false as for a refused result, but nothing is stored for later.
    EXPECT_FALSE(Finish("").Value());
    SignIn();
    EXPECT_THAT(book.Take(), IsEmpty());
}

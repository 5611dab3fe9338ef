/*
 * Makes the requests of a player one by one and checks what the asker hears when no answer comes:
 * because the line broke, because there is none, or because the server stays silent for ten
 * seconds. Cases pairs a request with the call that sends it and the text that is expected. The
 * callbacks and the events of the network append to the one string heard, so a missing, doubled or
 * wrong report shows in a single comparison. ComeToSilentTable has to come before the asking, as
 * it opens working lines, silences both servers and forgets what was said on the way.
 */
#include "engine/services/DesktopSignIn.h"
#include "game/data/BonusData.h"
#include "game/data/Situation.h"
#include "game/data/goods/Reward.h"
#include "game/data/player/RatingPlayerInfo.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/FriendStatus.h"
#include "game/table/TurnDescription.h"
#include "tests/LogLines.h"
#include "tests/game/net/OnlinePlayer.h"

#include <functional>
#include <gmock/gmock.h>

using testing::Contains;
using testing::Not;

namespace {

// Ana asks, and the server does not answer. Whoever waits for it writes down what he hears.
class UnansweredTest : public OnlinePlayer {
protected:
    struct Case {
        // The name as the server receives it in "msg".
        const char* request;
        std::function<void()> ask;
        // This is the whole text expected in the end, so "" stands for a request after which
        // nothing is reported.
        const char* heard = "no answer;"; // instead of a yes or a no
        // Chooses which of the two servers must have received the request, and whose line is then
        // dropped.
        bool isAtTable = false;
    };

    UnansweredTest() {
        ShowDialogs();
        Services::Get<ISignIn>()->SignIn("fb", {});
        // Some requests take no callback and report through these events instead. The last two
        // tell of success, so a purchase wrongly taken as done would add "yes;" to the text.
        network.OnPurchaseAnswered.Add(this, &UnansweredTest::GoOn);
        network.OnItemChangeAnswered.Add(this, &UnansweredTest::GoOn);
        network.OnChallengeUnanswered.Add(this, &UnansweredTest::GoOn);
        network.OnRoomRefused.Add(this, &UnansweredTest::GoOn);
        network.OnPurchased.Add(this, &UnansweredTest::TakePurchase);
        network.OnFreeChipsCollect.Add(this, &UnansweredTest::TakeYes);
    }

    void ComeToSilentTable() {
        // The case before has left both servers silent, and she could not reach a table that way.
        server.isSilent = table.isSilent = false;
        network.IgnoreRoomIsReady = false; // she seeks again
        ComeToTable();
        data.Match().LoseSeat(); // else what she asks in the menu would wait until the match is over
        Wait(2);
        server.isSilent = table.isSilent = true;
        // The requests made on the way here would otherwise be mistaken for those of the case.
        server.requests.clear();
        table.requests.clear();
        heard.clear();
    }

    ResponseAction Hear() {
        // A refusal by the server is an answer too; just a reply that never came is written as "no
        // answer;".
        return {this, [this](const WebResponse& reply) { Write(!reply.IsUnanswered()); }};
    }
    template<class Known>
    Callback<Known> HearIf() {
        // False and an empty optional count as no answer. An optional that holds an empty list
        // counts as one.
        return {this, [this](const auto& known) { Write(static_cast<bool>(known)); }};
    }
    template<class T>
    AsyncResult<T> Await() {
        // The copy given to the coroutine shares its outcome with the one returned, so the
        // coroutine wakes up when the network is through with the request.
        const AsyncResult<T> result;
        Start(WriteEnd(result));
        return result;
    }
    // The result is taken by value because the coroutine goes on after Await has returned, when a
    // reference to its local would be dead.
    template<class T>
    Routine WriteEnd(AsyncResult<T> result) {
        co_await result;
        // The wait also ends when the request is given up. The result is not done then, and "no
        // answer;" is written.
        Write(result.IsDone());
    }
    void Write(bool isAnswered) { heard += isAnswered ? "an answer;" : "no answer;"; }
    void GoOn() { heard += "goes on;"; }
    void TakeYes() { heard += "yes;"; }
    void TakePurchase(StoreBuyableItem) { TakeYes(); }

    std::vector<Case> Cases() {
        const auto hearRooms = [this](const std::string& rooms) { Write(!rooms.empty()); };
        const auto hearBonus = [this](const BonusData&, const Reward&, bool isGiven,
                                      const WebResponse& reply) { Write(isGiven || !reply.IsUnanswered()); };
        const Callback<> goOn{this, &UnansweredTest::GoOn};
        // Goes to calls that should use it on success. None of the texts expected below contains
        // "yes;", so calling it without an answer fails the case.
        const Callback<> takeYes{this, &UnansweredTest::TakeYes};
        using Friends = const std::optional<std::vector<ISignIn::Account>>&;
        using Statuses = const std::optional<std::vector<FriendStatus>>&;
        // The cases run after this function has returned, so they copy the callbacks above instead
        // of referring to them.
        return {
            {"profile", [=, this] { network.RequestProfileInfo("bob", Hear()); }},
            {"profile", [=, this] { network.UpdateProfile(Hear()); }},
            {"updateProfile", [=, this] { network.ChangeUserName("Anna", Hear()); }},
            {"deleteAccount", [=, this] { network.TryDeleteAccount(HearIf<bool>()); }},
            {"activeAvatar", [=, this] { network.SetActiveAvatar("a1"); }, "goes on;"},
            {"collectNow", [=, this] { network.CollectNow(); }, ""},
            {"rooms", [=, this] { network.RequestRooms(goOn); }, "goes on;"},
            {"rooms",
             [=, this] {
                 network.GetRooms({this, hearRooms});
             }},
            {"userRank", [=, this] { network.GetRatingPage(RatingType::World, HearIf<bool>()); }},
            {"dailyMissions", [=, this] { network.RequestDailyMissions(Await<bool>()); }},
            {"bonusLever", [=, this] { network.RequestBonusLever(Await<Nothing>()); }},
            {"bonus",
             [=, this] {
                 network.RequestBonus({}, {this, hearBonus});
             }},
            {"winThing", [=, this] { network.WinTokens(1, CurrencyFlowPlace::Ad, takeYes); }, ""},
            {"spendToken", [=, this] { network.RedeemToken(Hear()); }},
            {"buy",
             [=, this] {
                 network.BuyFromServer(StoreBuyableItem::Avatar, StoreBuyableItem::DominoChips, "a7", 1, "",
                                       takeYes, 800, true, "");
             },
             "goes on;"},
            {"facebookUserFriends", [=, this] { network.GetFriends(HearIf<Friends>()); }},
            {"userFriends", [=, this] { network.GetFriendsOnline({"1"}, HearIf<Statuses>()); }},
            {"challenge", [=, this] { network.ChallengeFriend("t1", "bob", "k", "Bob"); }, "goes on;"},
            {"chooseRoom", [=, this] { network.ChooseRoom(takeYes); }, "goes on;"},

            {"play", [=, this] { network.SendPlay(Hear()); }, "no answer;", true},
            {"putBone", [=, this] { network.PutBoneNetwork({}, Hear()); }, "no answer;", true},
            {"boneyardPick", [=, this] { network.BoneyardPick(Bone(3, 5)); }, "", true},
            {"addPoints", [=, this] { network.AddMatchPoints(5, Await<Nothing>()); }, "no answer;", true},
            {"proposeRematch", [=, this] { network.GameJoinOnReplay(); }, "", true},
            {"gameLeave", [=, this] { network.LeaveGameViaDoor(Hear()); }, "no answer;", true},
        };
    }

    std::string heard;
};

}

TEST_F(UnansweredTest, who_asks_hears_once_that_the_line_broke) {
    ExpectError("Missing object: Ref<MainMenuManager>"); // a challenge that ends leads to the menu
    for (const Case& at : Cases()) {
        SCOPED_TRACE(at.request);
        ComeToSilentTable();
        at.ask();
        // A report from within the call would reach the asker before he has finished asking.
        EXPECT_EQ(heard, "") << "not within the call";
        Wait(0.5);
        SmallServer& asked = at.isAtTable ? table : server;
        EXPECT_THAT(asked.TakeNames(), Contains(at.request));
        // The reference is empty if nobody has come to that server.
        if (asked.guest) asked.guest->Drop();
        Wait(0.5);
        EXPECT_EQ(heard, at.heard);
        // This is longer than the ten seconds a request may wait, so a time limit still running
        // for the dropped request would show up as a second report.
        Wait(12);
        EXPECT_EQ(heard, at.heard) << "once";
        EXPECT_THAT(server.TakeNames(), Not(Contains("rematch"))) << "nobody has agreed to one";
    }
}

TEST_F(UnansweredTest, who_asks_hears_at_once_that_there_is_no_line) {
    ComeToSilentTable();
    // From here on there is no connection to either server. The table cannot be reached again, so
    // the loop clears the text itself instead of calling ComeToSilentTable.
    network.Dispose();
    Wait(0.1);
    for (const Case& at : Cases()) {
        SCOPED_TRACE(at.request);
        heard.clear();
        at.ask();
        EXPECT_EQ(heard, "") << "not within the call";
        Wait(0.2);
        EXPECT_EQ(heard, at.heard);
        Wait(12);
        EXPECT_EQ(heard, at.heard) << "once";
    }
}

TEST_F(UnansweredTest, who_asks_a_server_that_says_nothing_hears_so_after_ten_seconds) {
    for (const Case& at : Cases()) {
        if (std::string_view(at.request) == "gameLeave") continue; // who leaves does not wait
        SCOPED_TRACE(at.request);
        ComeToSilentTable();
        at.ask();
        // The limit lies between 9.5 and 10.5 seconds: nothing may be heard before, and the full
        // text must be there after.
        Wait(9.5);
        EXPECT_EQ(heard, "");
        Wait(1);
        EXPECT_EQ(heard, at.heard);
    }
}

TEST_F(UnansweredTest, who_hears_that_the_line_broke_can_see_it_and_ask_again) {
    ComeToSilentTable();
    const auto askAgain = [this](const WebResponse& reply) {
        EXPECT_TRUE(reply.IsUnanswered());
        EXPECT_TRUE(Situation::LostConnectionMain());
        // Asks from within the report of the failure. This second request must not be given up
        // together with the line that has just broken.
        network.RequestProfileInfo("bob", Hear());
    };
    network.RequestProfileInfo("bob", {this, askAgain});
    Wait(0.5);
    // The first question has already been swallowed. The server speaks again before the line
    // breaks, so that the second one gets its answer.
    server.isSilent = false;
    server.guest->Drop();
    Wait(0.5);
    // Half a second is too short for a new line, so the second request still waits and must not
    // have failed.
    EXPECT_EQ(heard, "");
    Wait(3);
    EXPECT_EQ(heard, "an answer;") << "over the next line";
}

TEST_F(UnansweredTest, a_purchase_that_is_confirmed_late_still_arrives) {
    ComeToSilentTable();
    network.BuyFromServer(StoreBuyableItem::Avatar, StoreBuyableItem::DominoChips, "a7", 1, "", {}, 800, true,
                          "");
    Wait(12);
    EXPECT_EQ(heard, "goes on;");
    // The list was emptied before the purchase, so its first entry is the purchase, and its number
    // ties the late confirmation to it.
    const std::string id = std::to_string(server.requests.at(0)["msgId"].Whole());
    // The first confirmation adds "yes;" although the wait was given up long ago. The same one
    // again must not add another.
    for (int time = 0; time < 2; ++time) {
        server.Say(R"({"code":0,"type":"avatar","id":"a7","msgId":)" + id + "}");
        Wait(0.5);
        EXPECT_EQ(heard, "goes on;yes;");
    }
}

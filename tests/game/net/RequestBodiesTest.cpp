/*
 * Compares the JSON messages that the network service sends with the ones the tests expect, as
 * text and so down to the order of the keys. The fixture comes to a table first and then silences
 * both the server and the table, so the cases of a test run one after another in one session. Most
 * cases go through one checker, which makes a call, lets time pass and looks at what the chosen
 * side has received. Messages that carry their own token, choose a room or leave a table are
 * compared by their tests directly, as they need other data or another comparison.
 */
#include "engine/App.h"
#include "engine/services/IPhone.h"
#include "game/data/BonusData.h"
#include "game/data/SettingsData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/player/RatingPlayerInfo.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/FriendStatus.h"
#include "game/table/MatchData.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/table/SetMatch.h"

#include <functional>

namespace {

// What Ana's game writes to a server that says nothing.
class RequestBodiesTest : public OnlinePlayer {
protected:
    // One call and the message that it must produce. A case with only a call and a name expects no
    // fields besides msgId, msg and token. The token is given only where it is not Ana's, as in
    // the second boneyardPick.
    struct Case {
        std::function<void(NetworkService&)> ask;
        std::string name;
        std::string body = "{}";
        std::string token = "token-of-ana";
    };

    // Marks, in an expected body, an id that cannot be known before the call. The test then shows
    // that there is an id, but not which.
    static constexpr std::string_view newId = "new"; // whatever it is

    // Silent servers send no reply that could overwrite the data a case has set up. Device writes
    // the same "ad-1" as the advertising id, so the two must change together.
    RequestBodiesTest() {
        ComeToTable();
        Wait(2);
        data.Settings().AdvertisingId.AdvertisingId = "ad-1";
        server.isSilent = table.isSilent = true;
    }
    // Makes the calls in turn, each on the state that the earlier ones have left. A failed ASSERT
    // leaves only this function: the remaining cases are skipped, but the calling test goes on.
    void Expect(SmallServer& asked, const std::vector<Case>& cases) {
        for (const Case& at : cases) {
            asked.requests.clear();
            at.ask(network);
            Wait(1);
            // The game goes on with others where it has waited in vain.
            std::erase_if(asked.requests, [&](const Json& other) { return other["msg"].Text() != at.name; });
            // Zero means that nothing was sent under this name, two that it was sent again within
            // the second. The body is printed too, as many cases share a name such as winThing.
            ASSERT_EQ(asked.requests.size(), 1u) << at.name << at.body;
            Json request = asked.requests[0];
            // No case predicts the value, so only its type is checked before it is taken out of
            // the comparison.
            EXPECT_TRUE(request["msgId"].IsNumber()) << at.name;
            request.Remove("msgId");
            Json expected = Json::Parse(at.body);
            // With {"id":"new"} expected and the id "x5" sent, the expectation becomes
            // {"id":"x5"}. If the message has no id, the expectation gets "none" and the two texts
            // differ.
            if (expected["id"].Text() == newId) expected.Set("id", request["id"].Text("none"));
            // The body's own fields come first, then msg, then token; a message with the same
            // fields in another order fails.
            EXPECT_EQ(request.Print(), expected.Add("msg", at.name).Add("token", at.token).Print());
        }
    }
    // The fields about the device, with which the profile and rooms messages begin. The extra
    // fields go right before the closing brace, so they must start with a comma, as in
    // ,"id":"bob". The doubled braces are how fmt writes a single one.
    static std::string Device(const std::string& more = "") {
        // The phone is asked instead of using fixed values, so the expectation fits whatever
        // machine runs the test. Its system goes through Json to get quotes and escapes.
        const Ref<IPhone> phone = Services::Get<IPhone>();
        return fmt::format(
            R"({{"appVersion":"{}","advertisingId":"ad-1","deviceId":"{}","adid":"","os":{}{}}})",
            App::Version(), phone->DeviceId(), Json(phone->System()).Print(), more);
    }
};

}

// Similar calls stand side by side to show where their messages part: GetRooms leaves out the
// flow1128 that RequestRooms sends, and a leaderboard page has an offset only if one was given, as
// with 20. The quote and the backslash in the new user name show that text is escaped.
TEST_F(RequestBodiesTest, for_all_but_the_table) {
    // Expected back as flow1128 in the message of RequestRooms.
    data.RemoteConfig().VipStatusFlow = "b";
    const ChallengeData challenge = [] {
        ChallengeData made;
        made.templateId = "t1";
        made.challengerId = "bob";
        made.challengerKey = "key-of-bob";
        return made;
    }();
    // SendRecallChallenge takes no argument and so has to find the challenge here, whereas
    // SendInviteAnswer is handed it.
    data.Challenge() = challenge;
    // Without braces, so that one case can append an answer and the other can close the object at
    // once.
    const std::string named = R"("templateId":"t1","challengerId":"bob","challengerKey":"key-of-bob")";
    using N = NetworkService;
    Expect(server,
           {
               {[](N& n) { n.RequestProfileInfo(""); }, "profile", Device()},
               {[](N& n) { n.RequestProfileInfo("bob"); }, "profile", Device(R"(,"id":"bob")")},
               {[](N& n) { n.SendTutorialPassed(); }, "profile", Device(R"(,"isTutorialPassed":true)")},
               {[](N& n) { n.ChangeUserName(R"(A"n\n)"); }, "updateProfile", R"({"name":"A\"n\\n"})"},
               {[](N& n) { n.SetNewTutorialPassed(DominoMatchType::AllFive); }, "updateProfile",
                R"({"tutorialPassedType":"allfive"})"},
               {[](N& n) { n.SetNewTutorialPassed(DominoMatchType::Block); }, "updateProfile",
                R"({"tutorialPassedType":"block"})"},
               {[](N& n) { n.RemoveTutorials(); }, "removeTutorials"},
               {[](N& n) { n.SendCountryCode("PT"); }, "countryCode", R"({"code":"PT"})"},
               {[](N& n) { n.SendRateUsValue(4, "fun"); }, "rateUs", R"({"value":4,"reason":"fun"})"},
               {[](N& n) { n.SendBankAdd(300); }, "bankAdd", R"({"amount":300})"},
               {[](N& n) { n.SetActiveAvatar("a1"); }, "activeAvatar", R"({"id":"a1"})"},
               {[](N& n) { n.SetActiveSkin("b1"); }, "activeBone", R"({"id":"b1"})"},
               {[](N& n) { n.SetActiveCharm("r1"); }, "activeCharm", R"({"id":"r1"})"},
               {[](N& n) { n.TryDeleteAccount({}); }, "deleteAccount"},
               {[](N& n) { n.SendLog("menu", "line"); }, "debugLog", R"({"place":"menu","log":"line"})"},
               {[](N& n) { n.SendFirebaseToken("f1"); }, "saveFirebaseToken", R"({"firebaseToken":"f1"})"},

               {[](N& n) { n.RequestRooms(); }, "rooms", Device(R"(,"key":"key-of-ana","flow1128":"b")")},
               {[](N& n) { n.GetRooms({}); }, "rooms", Device(R"(,"key":"key-of-ana")")},
               {[=](N& n) { n.GetRatingPage(RatingType::World, {}); }, "userRank", R"({"type":"world"})"},
               {[=](N& n) { n.GetRatingPage(RatingType::Daily, {}, 20); }, "userRank",
                R"({"type":"daily","offset":20})"},
               {[](N& n) { n.RequestDailyMissions(); }, "dailyMissions"},
               {[](N& n) { n.RequestBonusLever(); }, "bonusLever"},
               {[](N& n) { n.RequestBonus({.bonusId = "b7"}); }, "bonus", R"({"bonus":"b7"})"},
               {[](N& n) { n.CollectNow(); }, "collectNow",
                fmt::format(R"({{"appVersion":"{}"}})", App::Version())},

               {[](N& n) { n.GetChatPacks(); }, "userStore", R"({"type":"chatpacks","flow":"a"})"},
               {[](N& n) { n.GetAvatars(); }, "userStore", R"({"type":"avatars","flow":"a"})"},
               {[](N& n) { n.GetBoneSkins(); }, "userStore", R"({"type":"bones","flow":"a"})"},
               {[](N& n) { n.GetDominoChips(); }, "userStore",
                R"({"currency":"dominoChips","flow":"a","discount":0})"},
               {[](N& n) { n.GetGoldBones(); }, "userStore",
                R"({"currency":"goldBones","flow":"a","discount":0})"},
               {[](N& n) { n.GetTokens(); }, "userStore", R"({"type":"tokens","flow":"a","discount":0})"},
               {[](N& n) { n.WinDominoChips(500, CurrencyFlowPlace::OnlineGame); }, "winThing",
                R"({"type":"dominoChips","amount":500,"reason":"onlineGame","id":"new"})"},
               {[](N& n) { n.WinGoldBones(3, CurrencyFlowPlace::NewLevel); }, "winThing",
                R"({"type":"goldBones","amount":3,"reason":"newLevel","id":"new"})"},
               {[](N& n) { n.WinTokens(2, CurrencyFlowPlace::Ad); }, "winThing",
                R"({"type":"token","amount":2,"reason":"ad","id":"new"})"},
               {[](N& n) { n.WinExperience(100); }, "winThing",
                R"({"type":"xp","amount":100,"reason":"debug","id":"new"})"},
               {[](N& n) { n.GetTutorialReward(); }, "winThing",
                R"({"type":"dominoChips","amount":50,"reason":"tutorial","id":"new"})"},
               {[](N& n) {
                    // Chips and HiLo turn into the type "dominoChips" and the reason "hilo"; the
                    // free token leaves no trace in the message.
                    n.GetMiniGameReward(MiniGameType::HiLo, TokenType::Free, MiniGamePrizeType::Chips, 300);
                },
                "winThing", R"({"type":"dominoChips","amount":300,"reason":"hilo","id":"new"})"},
               {[](N& n) {
                    // Ends in the same winThing message as GetMiniGameReward, here with
                    // "goldBones" for GoldBone.
                    n.GetMiniGameRewardSecretly(MiniGameType::PremiumSpin, TokenType::Free,
                                                MiniGamePrizeType::GoldBone, 2);
                },
                "winThing", R"({"type":"goldBones","amount":2,"reason":"premiumSpin","id":"new"})"},
               {[](N& n) { n.RedeemToken({}, false, 2); }, "spendToken", R"({"amount":2,"id":"new"})"},

               {[](N& n) {
                    n.GetFriendsOnline({"1", "2"}, {});
                },
                "userFriends", R"({"ids":["1","2"]})"},
               {[](N& n) { n.ChallengeFriend("t1", "bob", "key-of-bob", "Bob"); }, "challenge",
                R"({"templateId":"t1","friendId":"bob","friendKey":"key-of-bob"})"},
               {[=](N& n) { n.SendInviteAnswer(challenge, 1); }, "challengeAnswer",
                "{" + named + R"(,"answer":1})"},
               {[](N& n) { n.SendRecallChallenge(); }, "challengeLeft", "{" + named + "}"},

               {[](N& n) { n.ReadyToStartTournament(); }, "readyToStartTournament"},
           });
}

// LongPass and Pass both send "pass", but the first sends a whole turn without a bone and the
// second nothing beyond the token. BoneyardPick can be given another player's token, which then
// replaces Ana's.
TEST_F(RequestBodiesTest, for_the_table) {
    using N = NetworkService;
    // Read into a TurnDescription and expected back from PutBoneNetwork, so each field must
    // survive both ways and keep its place. The token is part of the turn and stands in the
    // middle.
    const std::string turn =
        R"({"index":1,"tableBone":{"bone":{"values":[6,4]},"parent":{"values":[]},"parentDirection":0},)"
        R"("token":"token-of-ana","pointsAmount":10,"isLastTurn":false,"timer":3,"gainPoints":[0,0],)"
        R"("isBlock":false,"isDomino":false,"move":2})";
    // LongPass is given no turn, so it makes up these values itself, with index 0, no bone and an
    // empty token.
    const std::string pass =
        R"({"index":0,"tableBone":{"bone":{"values":[]},"parent":{"values":[]},"parentDirection":0},)"
        R"("token":"","pointsAmount":0,"isLastTurn":false,"timer":4,"gainPoints":[],)"
        R"("isBlock":false,"isDomino":false,"move":0})";
    TurnDescription laid;
    // Stops here if the text cannot be read, as the comparison below would then blame the message
    // instead.
    ASSERT_TRUE(Json::Read(turn, laid));

    // Expect would add a token at the end, which does not fit a body that already has one. This
    // adds only msg. It also does not filter by name, so nothing else may reach the table within
    // the half second.
    const auto expectWithToken = [&](const auto& ask, const std::string& name, const std::string& body) {
        table.requests.clear();
        ask();
        Wait(0.5);
        ASSERT_EQ(table.requests.size(), 1u);
        Json request = table.requests[0];
        request.Remove("msgId");
        EXPECT_EQ(request.Print(), Json::Parse(body).Add("msg", name).Print());
    };
    expectWithToken([&] { network.PutBoneNetwork(laid); }, "putBone", turn);
    expectWithToken([&] { network.LongPass(); }, "pass", pass);

    Expect(table,
           {
               {[](N& n) { n.SendPlay(); }, "play", R"({"adViews":9999})"},
               {[](N& n) { n.ReadyToStartGame(); }, "readyToStart"},
               {[](N& n) { n.BoneyardPick(Bone(3, 5)); }, "boneyardPick", R"({"bone":{"values":[3,5]}})"},
               {[](N& n) { n.BoneyardPick(Bone(3, 5), "token-of-bob"); }, "boneyardPick",
                R"({"bone":{"values":[3,5]}})", "token-of-bob"},
               {[](N& n) { n.Pass(); }, "pass"},
               {[](N& n) { n.SendChatMessage(R"("Hi" \o/)"); }, "sendMessage",
                R"({"userId":"ana","message":"\"Hi\" \\o/"})"},
               {[](N& n) { n.DeactivateRoundPause(); }, "continueMatch"},
               {[](N& n) { n.AddMatchPoints(15); }, "addPoints", R"({"pointsAmount":15})"},
               {[](N& n) { n.GameJoinOnReplay(); }, "proposeRematch"},
               {[](N& n) { n.LoseMatch(); }, "lose"},
           });
}

// ChooseRoom takes the id it is given, even one that the collection lacks, such as t9. With an
// empty id it looks up the current room in the collection, and if that finds nothing it takes the
// template id from the user's data.
TEST_F(RequestBodiesTest, for_a_new_table) {
    Set(data.Match().IsChallenge, false);
    data.RemoteConfig().SimpleAI = "b";
    data.RemoteConfig().Bots2 = "b";
    // This is 2^32 + 1, more than 32 bits can hold. The expected percentage is 1, its lowest 32
    // bits.
    data.RemoteConfig().RandomMasterPercent = 4294967297;
    data.RemoteConfig().Master2BotParameters = {1, 2};
    Set(data.Room().sceneName, "Zozudo Ruvizi");
    Set(data.Room().PlayersMin(), 2);
    // Only t2 fits both the scene name and the two players. A search by name alone would stop at
    // t4, and one by players alone at t0.
    data.RoomsCollection().SetValues(
        R"({"data":[{"_id":"t4","name":"Zozudo Ruvizi","neededPlayersAmount":4},)"
        R"({"_id":"t0","name":"Hawaii","neededPlayersAmount":2},)"
        R"({"_id":"t2","name":"Zozudo Ruvizi","neededPlayersAmount":2}]})");
    // Fills in just the values that differ between the checks. The result is compared with the
    // printed message as text, so the fields must stay in this order, with msg last.
    const auto body = [](const char* templateId, const char* bots, int percent) {
        return fmt::format(
            R"({{"token":"token-of-ana","templateId":"{}","isFast":false,"flow":"b","flow942":"","flow782":"{}",)"
            R"("flow1775":{},"flow1823":"a","flow2252":[1,2],"flow2239":"",)"
            R"("flow2239ThresholdLimitMultiplier":"","flow2239TargetMultiplier":"","flow2239RoomConfig":)"
            R"({{"Simple":"","Easy":"","Medium":"","Guru":"","Master":"","Master2":""}},)"
            R"("flow2239AlgorithmMin":"","flow2239AlgorithmMax":"","flow2239AlgorithmVariance":"",)"
            R"("flow2239ProbabilitiesMultiplier":"","msg":"chooseRoom"}})",
            templateId, bots, percent);
    };
    // Clearing the list keeps the previous choice from being read again. If nothing was sent,
    // at(0) throws and the test fails.
    const auto choose = [&](std::string_view templateId) {
        ChooseRoomData chosen;
        chosen.SetTemplateId(templateId);
        server.requests.clear();
        network.ChooseRoom(chosen);
        Wait(0.5);
        Json request = server.requests.at(0);
        request.Remove("msgId");
        return request.Print();
    };
    EXPECT_EQ(choose("t9"), body("t9", "b", 1));
    EXPECT_EQ(choose(""), body("t2", "b", 1)) << "the chosen room";
    // From here on flow782 is expected empty and flow1775 as 0, although the remote config still
    // holds the values set above.
    Set(data.Match().IsChallenge, true);
    // No entry of the collection has this name, so the search by room comes to nothing.
    Set(data.Room().sceneName, "a room that is gone");
    data.User().templateId = "t5";
    EXPECT_EQ(choose(""), body("t5", "", 0)) << "the last match's";
}

// Whichever side gets the leave message, the last thing the table hears is "closeMe". This holds
// for the matchmaking window too, whose leave message goes to the server.
TEST_F(RequestBodiesTest, for_who_leaves) {
    using N = NetworkService;
    // The lambdas capture nothing, so a plain function pointer can hold them. told is a reference,
    // so that the check reads what has arrived since the call and not an earlier copy.
    struct Leaving {
        void (*leave)(N&);
        SmallServer& told;
        std::string body;
    };
    for (const Leaving& at :
         {Leaving{[](N& n) { n.LeaveGameViaDoor({}, "m1"); }, table,
                  R"({"leftForever":1,"when":"quit via the door","roomId":"m1","msg":"gameLeave"})"},
          Leaving{[](N& n) { n.LeaveGameRejectRematch(); }, table,
                  R"({"leftForever":1,"when":"user rejected rematch","msg":"gameLeave"})"},
          Leaving{[](N& n) { n.LeaveGameFromTournamentWindow(); }, table,
                  R"({"leftForever":1,"when":"left from the tournament window","msg":"gameLeave"})"},
          Leaving{[](N& n) { n.LeaveGameViaMatchmakingWindowClose(); }, server,
                  R"({"leftForever":1,"when":"matchmaking window closed","msg":"matchmakingLeave"})"}}) {
        // Each way of leaving closes the table, so every round has to come to one again.
        ComeToTable();
        Wait(1);
        // Drops the messages of coming to the table, so that the leave message is the first in its
        // list.
        server.requests.clear();
        table.requests.clear();
        at.leave(network);
        Wait(0.5);
        // Copied out before TakeNames empties the table's list below.
        Json request = at.told.requests.at(0);
        request.Remove("msgId");
        request.Remove("token");
        EXPECT_EQ(request.Print(), at.body);
        EXPECT_EQ(table.TakeNames().back(), "closeMe") << at.body;
    }
}

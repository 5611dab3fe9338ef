/*
 * Checks what the game does with replies that the tests script by message name. A test sets a
 * reply, makes a call on the network service, lets time pass and then looks at the player's data,
 * the events raised, the dialogs, the counted analytics or the further messages sent. Removing a
 * scripted reply lets the server accept the message, while an empty Json leaves it unanswered. The
 * fixture signs in with a fixed profile and forgets the traffic of that, so a test starts with
 * empty lists. Many tests are about order: what waits for the sign-in, what is repeated after a
 * failure and who is told first.
 */
#include "engine/App.h"
#include "engine/services/DesktopAnalytics.h"
#include "engine/services/DesktopPhone.h"
#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/AnalyticsSystems.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/BonusData.h"
#include "game/data/LiveOpsData.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/Reward.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/RatingPlayerInfo.h"
#include "game/data/player/TutorialData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/FriendStatus.h"
#include "game/net/ProfileInfoHelper.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "tests/game/net/OnlinePlayer.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

// What Ana's game does with the server's replies. She is signed in, and the server knows her country.
class RequestsTest : public OnlinePlayer {
protected:
    // The profile reply has to be in place before SignIn, as the sign-in takes the account from
    // it. The member it is copied from is ready by then, since members are initialised before the
    // constructor's body runs.
    RequestsTest() {
        ShowDialogs();
        SceneObject& counting = SceneObject::New("analytics");
        // With the engine's system as the only one in the list, the events end up in the service
        // that Counted reads.
        counting.Add<AnalyticsManager>().analyticSystems = {&counting.Add<EngineAnalyticsSystem>()};
        server.replies["profile"] = profile;
        SignIn();
        Wait(5); // the hub shows for so long that the connection is there
        Forget();
    }
    // Also called in the middle of a test, to keep an earlier message from being found by a later
    // check.
    void Forget() {
        server.requests.clear();
        analytics.events.clear();
    }
    // The reply stays for later messages of that name, until it is replaced or erased.
    void Reply(const char* request, const char* reply) { server.replies[request] = Json::Parse(reply); }
    // Of one event, with its values.
    std::vector<std::string> Counted(const std::string& name) const {
        // Gives one line for each event, such as "new_level=2 ". A space follows each value, the
        // last one too, so an exact expectation has to end with a space.
        std::vector<std::string> lines;
        for (const DesktopAnalytics::Counted& event : analytics.events) {
            if (event.name != name) continue;
            std::string& line = lines.emplace_back();
            for (const AnalyticsValue& value : event.values) {
                if (value.name == "aaid") continue; // all have it
                // The value is a variant, and visit formats whichever type it holds.
                std::visit([&](const auto& it) { line += fmt::format("{}={} ", value.name, it); },
                           value.value);
            }
        }
        return lines;
    }
    static bool IsOpen(UniversalDialogType dialog) {
        return DialogManager::Instance->DialogOfTypeExist(dialog);
    }
    // Called at the end of a round by tests that loop over cases, so that the dialog of one case
    // is not taken for that of the next.
    static void CloseDialogs() {
        DialogManager::Instance->CloseAllOpenDialogs();
        Wait(1);
    }

    // The cast to a reference throws if another kind of service is registered, so no test runs
    // with a list that nobody fills.
    DesktopAnalytics& analytics = dynamic_cast<DesktopAnalytics&>(*Services::Get<IAnalytics>("engine"));
    // The account at the start. Tests change single fields of the copy in server.replies, and the
    // 250 chips here are what they compare the old state with.
    Json profile = Json::Parse(
        R"({"code":0,"event":"profile","token":"token-of-ana","userId":"ana","userKey":"key-of-ana",)"
        R"("firstName":"Ana","dominoChipsAmount":250,"level":1,"country":"PT"})");
};

// The names of a network service's events, in the order in which it raises them.
struct Heard : Host {
    std::string names;
    // A test compares the whole text, as in "profile avatar skin ", and so checks the order, the
    // number and the absence of events in one go.
    explicit Heard(NetworkService& network) {
        network.OnProfileInfoUpdate.Add(this, &Heard::Profile);
        network.OnChangeAvatar.Add(this, &Heard::Avatar);
        network.OnChangeBoneSkin.Add(this, &Heard::Skin);
        network.OnFreeChipsCollect.Add(this, &Heard::Chips);
        network.OnChallengeFriendReceived.Add(this, &Heard::Challenge);
        network.OnChallengeLeft.Add(this, &Heard::Left);
    }
    // Empties the text, so that each check covers only what was raised since the one before.
    std::string Take() { return std::exchange(names, {}); }

    void Profile() { names += "profile "; }
    void Avatar() { names += "avatar "; }
    void Skin() { names += "skin "; }
    void Chips() { names += "chips "; }
    // Writes the challenger's name instead of a fixed word, so that a test can tell whose
    // challenge was announced.
    void Challenge(const ChallengeData& challenge) { names += challenge.challengerName + " "; }
    void Left() { names += "left "; }
};

// Shows what the server says of Bob.
struct BobsProfile : Component {
    // Static, as it is read after the window and its own members have been destroyed.
    static inline int timesShown = 0;
    std::string text;
    void Show(const WebResponse& reply) {
        text = reply.text;
        ++timesShown;
    }
};

}

// --- Account and profile

TEST_F(RequestsTest, a_profile_that_was_asked_for_is_taken_over_and_then_told) {
    Heard heard(network);
    server.replies["profile"].Set("dominoChipsAmount", 777);
    std::uint64_t before = 0;
    // The callback runs on the old data and still reads 250 chips, although the reply already says
    // 777. As before starts at 0, a callback that is not run at all fails too.
    network.UpdateProfile({this, [&] { before = data.User().dominoChipsAmount; }});
    Wait(1);
    EXPECT_EQ(before, 250u) << "who asked comes first";
    EXPECT_EQ(data.User().dominoChipsAmount, 777u);
    EXPECT_EQ(data.User().version, App::Version()) << "the server has named none";
    EXPECT_EQ(heard.Take(), "profile avatar skin ");

    // A profile is refused by its code or by its content: the second has no code, but text where
    // the chips should be a number. Either way the 777 chips stay and no event is raised.
    for (const char* refused :
         {R"({"code":5})", R"({"userKey":"k","userId":"ana","dominoChipsAmount":"x"})"}) {
        Reply("profile", refused);
        network.UpdateProfile();
        Wait(1);
        EXPECT_EQ(data.User().dominoChipsAmount, 777u) << refused;
        EXPECT_EQ(heard.Take(), "") << refused;
    }
}

TEST_F(RequestsTest, without_a_connection_the_stored_profile_is_told) {
    Heard heard(network);
    // Differs from the stored profile, so the 250 at the end can only have been read back from
    // there.
    data.User().dominoChipsAmount = 1;
    MainManager::I->SetLostConnectionMain(true);
    // Starts as true, so that the test also fails if the callback does not come.
    bool isAnswered = true;
    network.UpdateProfile({this, [&](const WebResponse& reply) { isAnswered = !reply.IsUnanswered(); }});
    // Raised within the call itself, before any time has passed. The callback follows a little
    // later, with a reply marked as unanswered.
    EXPECT_EQ(heard.Take(), "profile ");
    Wait(0.1);
    EXPECT_FALSE(isAnswered) << "by the server";
    EXPECT_EQ(data.User().dominoChipsAmount, 250u);
}

TEST_F(RequestsTest, a_new_level_is_counted_with_the_time_of_the_last_one) {
    // Two updates for each of the levels 2 and 3 must still give one event per level.
    for (int level = 2; level < 4; ++level) {
        server.replies["profile"].Set("level", level);
        network.UpdateProfile();
        network.UpdateProfile();
        Wait(2);
    }
    // The jump to level 9 belongs to another user, so it is not counted as a gain.
    server.replies["profile"].Set("level", 9).Set("userId", "bob");
    network.UpdateProfile();
    Wait(1);
    const std::vector<std::string> levels = Counted("level_gained");
    ASSERT_EQ(levels.size(), 2u);
    EXPECT_EQ(levels[0], "new_level=2 ");
    // The first event had no earlier time to name, while this one has. The last digit of the
    // seconds is left open, as the clock runs on during the test.
    EXPECT_THAT(levels[1], testing::StartsWith("new_level=3 time_previous_level_up=2026-03-14 00:00:0"));
}

TEST_F(RequestsTest, the_server_is_told_the_country_once_a_second_until_it_knows_it) {
    server.replies["profile"].Set("country", "");
    // Four updates must not start four repetitions. At one message a second each, six seconds
    // would then bring more than twenty instead of three to five.
    for (int i = 0; i < 4; ++i) network.UpdateProfile();
    Wait(6);
    const std::vector<std::string> names = server.TakeNames();
    EXPECT_GE(std::ranges::count(names, "countryCode"), 3);
    EXPECT_LE(std::ranges::count(names, "countryCode"), 5);
    server.replies["profile"].Set("country", "US");
    // Leaves time for the new profile to arrive and for a last repetition. After that, nothing at
    // all may be sent.
    Wait(2);
    server.TakeNames();
    Wait(3);
    EXPECT_THAT(server.TakeNames(), IsEmpty());
}

// Each time with the same words, as the server knows them by their id again.
TEST_F(RequestsTest, what_was_won_without_the_server_is_claimed_until_it_is_credited) {
    // Takes what has arrived and keeps each claim in full, so that the ids are compared too. msgId
    // is set to 0, as it belongs to one sending and would make a repeated claim look like a new
    // one.
    const auto claims = [&] {
        std::vector<std::string> claims;
        for (Json& request : std::exchange(server.requests, {})) {
            const std::string name = request["msg"].Text();
            if (name == "profile") claims.push_back(name);
            if (name == "xp" || name == "winThing") claims.push_back(request.Set("msgId", 0).Print());
        }
        return claims;
    };
    const auto come = [&] { // into the menu
        network.ClaimEarnings();
        Wait(0.5);
        return claims();
    };
    EXPECT_THAT(come(), IsEmpty()) << "nothing was won";
    // The xp is refused and the chips stay unanswered. Neither is credited, but the two are
    // repeated at different times below.
    Reply("xp", R"({"code":1})");
    server.replies["winThing"] = Json();
    // The first number is the xp and the second the chips, as the messages show, although the
    // method's name has them the other way round. The chips go out first.
    network.SendChipsAndXp(100, -70);
    Wait(0.5);
    const std::vector<std::string> first = claims();
    ASSERT_EQ(first.size(), 2u);
    EXPECT_THAT(first[0],
                testing::StartsWith(R"({"type":"dominoChips","amount":-70,"reason":"offlineGame","id":")"));
    EXPECT_THAT(first[1], testing::StartsWith(R"({"amount":100,"id":")"));
    // Coming into the menu repeats only the refused claim.
    EXPECT_THAT(come(), ElementsAre(first[1])) << "the other answer may still come";

    // The reply still awaited is lost with the connection, so both claims go out again, in their
    // old order and ahead of the profile request. A profile asked for first could show the amounts
    // from before the credit.
    server.guest->Drop();
    Wait(2);
    const std::vector<std::string> next = claims();
    ASSERT_GE(next.size(), 3u);
    EXPECT_THAT(std::vector(next.begin(), next.begin() + 3), ElementsAre(first[0], first[1], "profile"));

    // From now on xp is accepted. The old claim still goes out before the new one for 25.
    server.replies.erase("xp");
    network.GainXpPoints(25);
    Wait(1);
    const std::vector<std::string> last = claims();
    ASSERT_GE(last.size(), 2u);
    EXPECT_EQ(last[0], first[1]);
    EXPECT_THAT(last[1], testing::StartsWith(R"({"amount":25,"id":")")) << "won meanwhile";
    // Neither xp claim comes back. The chips are still unanswered on this connection, so they are
    // not repeated either.
    EXPECT_THAT(come(), Not(Contains(testing::HasSubstr("amount"))));
}

TEST_F(RequestsTest, chips_lost_to_bots_are_counted_until_the_server_knows_of_them) {
    // The two losses make 30 + 12 = 42. A refusal keeps the sum for another attempt, and only an
    // accepted message sets it to 0.
    ProfileInfoHelper::AddLoseToBotAmount(30);
    ProfileInfoHelper::AddLoseToBotAmount(12);
    Reply("bankAdd", R"({"code":5})");
    network.SendBankAdd(ProfileInfoHelper::PlayerLoseToBotAmount());
    Wait(0.5);
    EXPECT_EQ(ProfileInfoHelper::PlayerLoseToBotAmount(), 42);
    server.replies.erase("bankAdd");
    network.SendBankAdd(42);
    Wait(0.5);
    EXPECT_EQ(ProfileInfoHelper::PlayerLoseToBotAmount(), 0);
}

TEST_F(RequestsTest, what_the_server_has_changed_is_read_anew) {
    struct Case {
        const char* request;
        std::function<void()> ask;
        // A changed name and a spent token are followed by a new profile even after a refusal. As
        // updateProfile appears with both settings, this depends on the method called and not on
        // the message.
        bool alsoIfRefused = false;
    };
    for (const Case& at :
         {Case{"activeAvatar", [&] { network.SetActiveAvatar("a"); }},
          Case{"activeBone", [&] { network.SetActiveSkin("b"); }},
          Case{"activeCharm", [&] { network.SetActiveCharm("c"); }},
          Case{"updateProfile", [&] { network.SetNewTutorialPassed(DominoMatchType::Draw); }},
          Case{"updateProfile", [&] { network.ChangeUserName("Anna"); }, true},
          Case{"winThing", [&] { network.WinTokens(1, CurrencyFlowPlace::Ad); }},
          Case{"spendToken", [&] { network.RedeemToken({}); }, true}}) {
        for (const bool isRefused : {false, true}) {
            server.replies[at.request] = Json().Add("code", isRefused ? 1 : 0);
            server.TakeNames();
            at.ask();
            Wait(1);
            // The condition counts as 0 or 1, so exactly one profile request is demanded, or none.
            EXPECT_EQ(std::ranges::count(server.TakeNames(), "profile"), !isRefused || at.alsoIfRefused)
                << at.request << isRefused;
        }
    }
}

// The token is kept while the sign-in is incomplete and goes out once, without a second call, as
// soon as it is complete.
TEST_F(RequestsTest, a_push_token_waits_for_the_sign_in) {
    network.SetSignInComplete(false);
    network.SendFirebaseToken("f1");
    Wait(1);
    EXPECT_THAT(server.TakeNames(), IsEmpty());
    network.SetSignInComplete(true);
    Wait(0.3);
    EXPECT_THAT(server.TakeNames(), ElementsAre("saveFirebaseToken"));
}

TEST_F(RequestsTest, a_window_that_closes_before_the_reply_is_not_looked_for) {
    // The open window has to come first: it raises the count to 1, and the closed one must leave
    // it there. The request goes out in both rounds; only the reply finds no receiver in the
    // second.
    for (const bool closes : {false, true}) {
        BobsProfile& window = SceneObject::New("profile").Add<BobsProfile>();
        network.RequestProfileInfo("bob", {&window, &BobsProfile::Show});
        if (closes) window.Object().Destroy();
        Wait(1);
        EXPECT_THAT(server.TakeNames(), ElementsAre("profile"));
        EXPECT_EQ(BobsProfile::timesShown, 1) << "while it was open";
    }
}

// --- Lobby

TEST_F(RequestsTest, rooms_are_for_as_many_players_as_the_lobby_shows) {
    Reply("rooms",
          R"({"code":0,"data":[{"_id":"t2","neededPlayersAmount":2},{"_id":"t4","neededPlayersAmount":4}]})");
    network.SetSignInComplete(false);
    std::string shown;
    const auto show = [&](const std::vector<RoomFromServerData>& rooms) {
        for (const RoomFromServerData& room : rooms) shown += room._id;
    };
    // The call is held back until the sign-in is complete. The reply then brings both rooms, and
    // t2 is left out because it needs two players and not four.
    network.GetRooms(4, {this, show});
    Wait(1);
    EXPECT_THAT(server.TakeNames(), IsEmpty()) << "not before the sign-in";
    network.SetSignInComplete(true);
    Wait(0.5);
    EXPECT_EQ(shown, "t4");
}

TEST_F(RequestsTest, a_page_of_the_leaderboard_is_filled_when_it_comes) {
    Reply("userRank",
          R"({"totalPlayers":90,"first":[{"_id":"a"},{"_id":"b"}],"other":[{"_id":"c","rank":40}]})");
    std::size_t rows = 0;
    // The call returns an empty page at once and fills that same page later. It is declared
    // beforehand because the callback reads it, which happens only after the assignment.
    NetworkService::RatingPage page;
    page = network.GetRatingPage(RatingType::Daily, {this, [&] { rows = page->size(); }});
    EXPECT_TRUE(page->empty());
    Wait(0.5);
    // Two rows come from "first" and one from "other", in that order, so "c" is at index 2.
    ASSERT_EQ(rows, 3u);
    EXPECT_EQ(page->at(2).rank, 40);
    EXPECT_EQ(data.Promotions().LeaderBoardDailyTotalPlayers, 90);
}

TEST_F(RequestsTest, missions_are_the_ones_that_the_game_knows) {
    const std::string mission =
        R"({"type":1,"progress":1.9,"goal":3,"isClaimed":true,"reward":{"dominoChipsAmount":100}})";
    struct Case {
        std::string list;
        bool isOk;
        std::size_t count;
    };
    // The unknown type 77 is passed over and the result stays true. An entry that is no object
    // makes the result false, though the good mission before it is kept. An empty list also gives
    // false.
    for (const Case& at : {Case{"[" + mission + R"(,{"type":77,"goal":1}])", true, 1},
                           Case{"[" + mission + ",7]", false, 1}, Case{"[]", false, 0}}) {
        Reply("dailyMissions", fmt::format(R"({{"code":0,"data":{}}})", at.list).c_str());
        const AsyncResult<bool> result;
        network.RequestDailyMissions(result);
        Wait(0.5);
        EXPECT_TRUE(result.IsDone());
        EXPECT_EQ(result.Value(), at.isOk) << at.list;
        ASSERT_EQ(data.Missions().Missions().size(), at.count) << at.list;
        if (at.count == 0) continue;
        const Mission& known = data.Missions().Missions()[0];
        EXPECT_EQ(known.type, MissionType::WinMatch);
        // The 1.9 is cut off, not rounded to 2.
        EXPECT_EQ(known.progress, 1);
        EXPECT_EQ(known.reward.dominoChipsAmount, 100);
        EXPECT_TRUE(known.isClaimed);
    }
}

TEST_F(RequestsTest, a_live_event_has_its_hours_as_they_are_written) {
    using namespace std::chrono_literals;
    // Only the first event is usable. The others lack an end, have times that cannot be read, have
    // the type 50 or are no object, and each must leave the data of the first as it is. The usable
    // one therefore has to stay at the head of the list.
    for (const char* lever :
         {R"({"type":"1","startAt":"2025-01-01T10:00:00+03:00","endAt":"2025-01-01T22:30:00.000Z"})",
          R"({"type":"2","startAt":"2025-01-01T11:00:00Z"})",
          R"({"type":"2","startAt":"soon","endAt":"soon"})",
          R"({"type":"50","startAt":"2025-01-01T11:00:00Z","endAt":"2025-01-01T12:00:00Z"})", "7"}) {
        Reply("bonusLever", fmt::format(R"({{"code":0,"bonusLever":{}}})", lever).c_str());
        const AsyncResult<> result;
        network.RequestBonusLever(result);
        Wait(0.5);
        // The caller is not left waiting, even by a reply that cannot be used.
        EXPECT_TRUE(result.IsDone());
        EXPECT_EQ(data.LiveOps().type, LiveOpsData::Type::NewLevel) << lever;
        // The offset is not applied: 10:00 at +03:00 stays 10 hours and does not become 7.
        EXPECT_EQ(data.LiveOps().startAt, 10h) << lever;
        EXPECT_EQ(data.LiveOps().endAt, 22h + 30min) << lever;
    }
}

TEST_F(RequestsTest, a_bonus_brings_its_reward) {
    std::string heard;
    // Called after a refusal too, then with an empty reward and false. It gets back the bonus that
    // was asked for, so one receiver can serve several requests.
    const auto hear = [&](const BonusData& bonus, const Reward& reward, bool isOk, const WebResponse&) {
        heard += fmt::format("{} {} {};", bonus.bonusId, reward.Items().size(), isOk);
    };
    Reply("bonus", R"({"code":0,"bonus":{"dominoChips":250,"token":1}})");
    network.RequestBonus({"b1", ""}, {this, hear});
    Wait(0.5);
    Reply("bonus", R"({"code":3})");
    network.RequestBonus({"b2", ""}, {this, hear});
    Wait(0.5);
    EXPECT_EQ(heard, "b1 2 true;b2 0 false;");
}

TEST_F(RequestsTest, collected_chips_are_told_once_the_profile_has_them) {
    Heard heard(network);
    // Even with code 1 the profile is read anew. The chips event comes after those of the profile,
    // so its listeners find the new amount in place.
    Reply("collectNow", R"({"code":1})");
    network.CollectNow();
    Wait(1);
    EXPECT_EQ(heard.Take(), "profile avatar skin chips ");
}

// --- Store

TEST_F(RequestsTest, a_gift_is_counted_by_its_currency) {
    // Only the chips are counted as earned currency; the tokens raise no such event.
    network.WinDominoChips(500, CurrencyFlowPlace::OnlineGame);
    network.WinTokens(2, CurrencyFlowPlace::Ad);
    Wait(1);
    EXPECT_THAT(Counted("earn_virtual_currency"),
                ElementsAre("amount=500 currency=dominoChips pw_currency_gain=onlineGame "));
    // These two reasons make the call throw, as do the prize type 7 and the mini game None below.
    // The end of the test shows that none of these calls has sent a message.
    for (const auto reason : {CurrencyFlowPlace::DeepLinkBonus, CurrencyFlowPlace::None}) {
        EXPECT_THROW(network.WinTokens(1, reason), std::out_of_range);
    }
    EXPECT_THROW(network.GetMiniGameReward(MiniGameType::HiLo, TokenType::Free, MiniGamePrizeType{7}, 1),
                 std::out_of_range);
    EXPECT_THROW(network.GetMiniGameReward(MiniGameType::None, TokenType::Free, MiniGamePrizeType::Chips, 1),
                 std::out_of_range);
    // Drops the winThing messages of the two valid gifts above.
    server.TakeNames();
    Wait(1);
    EXPECT_THAT(server.TakeNames(), Not(Contains("winThing")));
}

TEST_F(RequestsTest, after_the_first_match_every_player_has_as_many_chips) {
    data.RemoteConfig().TutorialRewardChipsValue = 1000;
    struct Case {
        std::int64_t chips; // that his account has by now
        int gift;
    };
    // The gift fills the account up to 1000, so 250 chips bring 1000 - 250 = 750, and 1000 or more
    // bring nothing. 4294967296 is 2^32, which would become 0 in 32 bits and bring a gift of 1000.
    for (const Case& at : {Case{250, 750}, Case{1000, 0}, Case{1200, 0}, Case{4294967296, 0}}) {
        // Only the server's reply is changed, so the gift has to rest on a profile fetched during
        // the call. With the 250 chips of the round before, the second case would bring 750 again.
        server.replies["profile"].Set("dominoChipsAmount", at.chips);
        server.requests.clear();
        network.GetAfterFirstTutorialReward();
        Wait(1);
        std::int64_t gift = 0;
        // Adds up all messages, so that a gift sent twice shows as a wrong sum.
        for (const Json& request : server.requests) gift += request["amount"].Whole();
        EXPECT_EQ(gift, at.gift) << at.chips;
    }
}

TEST_F(RequestsTest, a_purchase_ends_with_the_thing_or_with_an_offer) {
    UpsellScreenManager& upsells = SceneObject::New("upsells").Add<UpsellScreenManager>();
    // One offer of chips and one of gold bones, so that the dialog tells which currency the game
    // took to be short.
    upsells.upsells = {{.upsellDialogType = UniversalDialogType::UpsellRoomTier2, .dominoChipsAmount = 900},
                       {.upsellType = UpsellType::GoldBones,
                        .upsellDialogType = UniversalDialogType::UpsellGoldBonesTier1,
                        .goldBonesAmount = 5}};
    struct Case {
        StoreBuyableItem wanted;
        const char* reply;
        const char* bought;
        UniversalDialogType dialog;
    };
    using enum StoreBuyableItem;
    using Dialog = UniversalDialogType;
    // A refusal opens the offer for the currency named in the reply, except for a bone skin, which
    // gets the gold bones offer although the reply says chips. "1 1 a7" is the item type as a
    // number, the amount and the id.
    for (const Case& at :
         {Case{Avatar, R"({"code":0,"type":"avatar","id":"a7"})", "1 1 a7", Dialog::Collect},
          Case{ChatPack, R"({"code":1,"priceType":"dominoChips"})", "", Dialog::UpsellRoomTier2},
          Case{ChatPack, R"({"code":1,"priceType":"goldBones"})", "", Dialog::UpsellGoldBonesTier1},
          Case{BoneSkin, R"({"code":1,"priceType":"dominoChips"})", "", Dialog::UpsellGoldBonesTier1}}) {
        Reply("buy", at.reply);
        std::string bought;
        const auto note = [&](StoreBuyableItem type, int amount, const std::string& id) {
            bought = fmt::format("{} {} {}", static_cast<int>(type), amount, id);
        };
        network.BuyFromServer(at.wanted, DominoChips, "a7", 1, "", {this, note}, 800, true, "buy-a7");
        // Loading shows at once, before the server has replied, and ends with the reply, whether
        // the thing was bought or refused.
        EXPECT_TRUE(DialogManager::Instance->IsLoading());
        Wait(1);
        EXPECT_EQ(bought, at.bought) << at.reply;
        EXPECT_TRUE(IsOpen(at.dialog)) << at.reply;
        EXPECT_FALSE(DialogManager::Instance->IsLoading());
        CloseDialogs();
    }
    // Four attempts give one purchase event, as the three refusals are not counted.
    EXPECT_THAT(Counted("pw_item_purchase"), ElementsAre(testing::HasSubstr("item=avatar_a7 ")));
    EXPECT_EQ(PurchaseAnalytics::CurrentPurchaseReason(), "low_bones");
}

TEST_F(RequestsTest, a_purchase_without_an_answer_holds_the_player_for_ten_seconds) {
    server.replies["buy"] = Json();
    network.BuyFromServer(StoreBuyableItem::Avatar, StoreBuyableItem::DominoChips, "a7", 1, "", {}, 800, true,
                          "");
    // Checked at 9.5 and at 10.5 seconds, on either side of the limit.
    Wait(9.5);
    EXPECT_TRUE(DialogManager::Instance->IsLoading());
    Wait(1);
    EXPECT_FALSE(DialogManager::Instance->IsLoading());
    // Without a sign-in the loading does not even start. The check follows the call without a
    // wait, so it cannot pass merely because the time limit has run out.
    SocialWrapperBase::DeleteInternal();
    network.BuyFromServer(StoreBuyableItem::Avatar, StoreBuyableItem::DominoChips, "a7", 1, "", {}, 800, true,
                          "");
    EXPECT_FALSE(DialogManager::Instance->IsLoading()) << "nobody is signed in";
}

// --- Friends

TEST_F(RequestsTest, a_challenge_that_does_not_arrive_is_over) {
    struct Case {
        const char* reply;
        UniversalDialogType dialog;
        const char* templateId;
    };
    // Code 116 has a dialog of its own, while the other failures are shown as a poor connection.
    // Only the accepted challenge keeps its template id.
    for (const Case& at : {Case{R"({"code":0})", UniversalDialogType::ChallengeInProgressDialog, "t1"},
                           Case{R"({"code":116})", UniversalDialogType::Error, ""},
                           Case{R"({"code":1})", UniversalDialogType::PoorConnection, ""},
                           Case{"", UniversalDialogType::PoorConnection, ""}}) {
        Reply("challenge", at.reply);
        // Set anew in each round, as a failed challenge clears it.
        data.Challenge().templateId = "t1";
        data.Challenge().challengerId = "me";
        network.ChallengeFriend("t1", "bob", "key-of-bob", "Bob");
        Wait(11);
        EXPECT_TRUE(IsOpen(at.dialog)) << at.reply;
        EXPECT_EQ(data.Challenge().templateId, at.templateId) << at.reply;
        CloseDialogs();
    }
}

TEST_F(RequestsTest, a_friends_challenge_waits_for_the_menu_and_is_declined_at_a_table) {
    Heard heard(network);
    const char* const fromBob =
        R"({"event":"challengeFriend","templateId":"t1","challengerId":"bob","challengerKey":"k",)"
        R"("name":"Hawaii","challengerName":"Bob","wager":100,"winPoints":150,"prizeMultiplier":2})";
    // Gives -1 if no answer was sent, otherwise the number in the first one: 1 for yes, 0 for no.
    const auto answer = [&] {
        const auto sent = std::ranges::find(server.requests, "challengeAnswer",
                                            [](const Json& request) { return request["msg"].Text(); });
        return sent == server.requests.end() ? -1 : (*sent)["answer"].Whole();
    };
    // A challenge that comes during loading is held back and announced once the menu shows.
    ShowHub(GameState::Loading);
    network.OnChallengeFriendReceivedHandler(fromBob);
    Wait(1);
    EXPECT_EQ(heard.Take(), "");
    ShowHub(GameState::MainMenu);
    Wait(0.5);
    EXPECT_EQ(heard.Take(), "Bob ");
    EXPECT_EQ(data.Challenge().wager, 100);
    EXPECT_EQ(data.Room().wager, 0) << "he has not agreed yet";
    EXPECT_EQ(answer(), -1);

    network.JoinInvite(true);
    Wait(0.5);
    EXPECT_EQ(answer(), 1);

    // Otherwise answer() would find the 1 that went to Bob.
    Forget();
    ShowHub(GameState::MatchMaking);
    // The game declines Eve by itself. No listener is told, and Bob's challenge stays in the data.
    network.OnChallengeFriendReceivedHandler(R"({"challengerId":"eve","challengerName":"Eve"})");
    Wait(0.5);
    EXPECT_EQ(heard.Take(), "");
    EXPECT_EQ(answer(), 0);
    EXPECT_EQ(data.Challenge().challengerId, "bob") << "whom she is about to play";
}

TEST_F(RequestsTest, a_challenge_that_is_withdrawn_ends_the_way_to_its_match_but_no_other) {
    Heard heard(network);
    struct Case {
        GameState state;
        const char* heard;
        bool isTold;
    };
    // In the menu both the listeners and the player are told, on the way to a match only the
    // listeners, and during or after a match neither. The challenger is cleared from the data in
    // all four states.
    for (const Case& at :
         {Case{GameState::MainMenu, "left ", true}, Case{GameState::MatchMaking, "left ", false},
          Case{GameState::Game, "", false}, Case{GameState::Victory, "", false}}) {
        SCOPED_TRACE(EnumNames<GameState>::Of(at.state));
        ShowHub(at.state);
        data.Challenge().challengerId = "bob";
        network.OnChallengeLeftReceivedHandler("Bob");
        Wait(0.5);
        EXPECT_EQ(heard.Take(), at.heard);
        EXPECT_EQ(IsOpen(UniversalDialogType::RecalledChallenge), at.isTold);
        EXPECT_EQ(data.Challenge().challengerId, "");
        CloseDialogs();
    }
}

TEST_F(RequestsTest, only_who_has_challenged_joins_the_table) {
    for (const char* challenger : {"ana", "bob"}) {
        // Ana is the user, so with "ana" the challenge is her own and one message goes out. If Bob
        // has challenged her, opening the matchmaking sends nothing.
        data.Challenge().challengerId = challenger;
        server.TakeNames();
        network.OnMatchMakingOpened();
        Wait(0.3);
        EXPECT_EQ(server.TakeNames().size(), data.User().userId == challenger ? 1u : 0u);
    }
}

TEST_F(RequestsTest, friends_are_those_with_an_id_and_a_name) {
    std::string heard;
    const auto hear = [&](const std::optional<std::vector<ISignIn::Account>>& friends) {
        // Tells a missing list from an empty one: "?" means that there was no account to ask with.
        if (!friends) heard += "?";
        // A missing list becomes an empty one here, so the loop is skipped instead of reading an
        // optional without a value.
        for (const ISignIn::Account& account : friends.value_or(std::vector<ISignIn::Account>()))
            heard += account.id + account.name;
    };
    network.GetFriends({this, hear});
    Wait(0.5);
    EXPECT_THAT(server.TakeNames(), IsEmpty()) << "without an account there";
    Services::Get<ISignIn>()->SignIn("fb", {});
    Wait(0.1);
    // The second entry has no name and is left out. Both calls write to the same text, hence "?1A"
    // at the end.
    Reply("facebookUserFriends", R"({"data":[{"id":"1","name":"A"},{"id":"2"}]})");
    network.GetFriends({this, hear});
    Wait(0.5);
    EXPECT_EQ(heard, "?1A");
}

// --- The match

TEST_F(RequestsTest, another_match_is_joined_once_the_server_has_heard_of_it) {
    ComeToTable();
    Wait(1);
    server.requests.clear();
    // The rematch is proposed at the table, and the server then gets one message with the room and
    // the table index of the last match.
    network.GameJoinOnReplay();
    Wait(1);
    ASSERT_EQ(server.requests.size(), 1u);
    EXPECT_EQ(server.requests[0]["roomId"].Text(), "m1");
    EXPECT_EQ(server.requests[0]["tableIndex"].Whole(), 2);
    EXPECT_TRUE(server.requests[0]["isRematch"].Truth());
    // The room id tells where the rematch would be. Once it is reset, the same call sends the
    // server nothing.
    data.Room().ResetCurrentRoomId();
    server.requests.clear();
    network.GameJoinOnReplay();
    Wait(1);
    EXPECT_THAT(server.TakeNames(), IsEmpty()) << "there is no table any more";
}

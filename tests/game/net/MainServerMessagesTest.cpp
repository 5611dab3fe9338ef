/*
 * Sends the main server's JSON messages to a signed-in game and checks the data, the dialogs and
 * the events that follow. The fixture turns dialogs on, signs the player in and lets the game's
 * first requests pass, so that a test starts on a quiet connection. A test then speaks as the
 * server, lets frames run and looks at the result. Events reach the tests as lines of text in the
 * diary, which is emptied when it is read, and the state that messages can change is joined into
 * one string that can be compared before and after.
 */
#include "engine/store/Preferences.h"
#include "game/data/LiveOpsData.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/goods/StoreData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/UniversalDialogType.h"
#include "tests/LogLines.h"
#include "tests/game/net/OnlinePlayer.h"
#include "tests/game/net/Rubbish.h"
#include "tests/game/table/SetMatch.h"

#include <gmock/gmock.h>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

// The member userKey marks this profile as the player's own. Taken out, the same message is heard
// as the profile of somebody else, so a test can make both from this one text.
const std::string profile =
    R"({"code":0,"event":"profile","token":"T","userId":"ana","userKey":"k1","firstName":"Ann",)"
    R"("lastName":"","dominoChipsAmount":2000,"goldBonesAmount":5,"tokens":1,)"
    R"("gamesAmount":{"wins":0,"losses":0,"forfeits":0,"total":0},"level":3,"xpAmount":0,)"
    R"("avatars":[{"_id":"a1","url":"","isActive":true}],"avatarUrl":"","nextCollectNowIn":0,"rings":[],)"
    R"("activeCharm":{"id":"","gamesTotal":0,"gamesWon":0},"activeBone":"57358d5dd33b868bc1134658",)"
    R"("bones":["57358d5dd33b868bc1134658"],"chatpacks":[],"freeToken":true,"rateUs":false,"country":"US",)"
    R"("version":"0","starterPack":0,"isTutorialPassed":false,"tutorialsPassed":[],)"
    R"("roomId":"","tableIndex":0,"templateId":"","noAds":false,"hideBannerAds":false,)"
    R"("isGotApologizesTokens2022":false,"lastFreeTokenIssuedAt":0,"vip":false})";

// Writes down what the game hears from its client.
struct Diary : Host {
    std::vector<std::string> lines;

    // The six store events share one template method, so their lines tell which goods came but not
    // which list they came in. A test knows the list from the message it has just sent.
    explicit Diary(NetworkService& network) {
        network.OnProfileUpdated.Add(this, &Diary::Profile);
        network.OnAnotherProfileUpdated.Add(this, &Diary::AnotherProfile);
        network.OnPlayerEnter.Add(this, &Diary::Enter);
        network.OnReplayRejected.Add(this, &Diary::Reject);
        network.OnStoreChatpackLoaded.Add(this, &Diary::List<ChatPackStoreData>);
        network.OnStoreAvatarsLoaded.Add(this, &Diary::List<AvatarStoreData>);
        network.OnStoreBonesLoaded.Add(this, &Diary::List<BoneSkinServerData>);
        network.OnStoreTokensLoaded.Add(this, &Diary::List<TokenStoreData>);
        network.OnStoreDCLoaded.Add(this, &Diary::List<DominoChipsCurrency>);
        network.OnStoreGBLoaded.Add(this, &Diary::List<GoldenBoneStoreData>);
    }
    // Leaves the diary empty, so that the next check sees nothing that an earlier one has seen
    // already.
    std::vector<std::string> Take() { return std::exchange(lines, {}); }

private:
    void Profile() { lines.push_back("profile"); }
    void AnotherProfile(const ProfileInfoServer& other) { lines.push_back("profile of " + other.firstName); }
    void Enter(const SimplePlayerInfo& player) { lines.push_back(player.FirstName() + " enters"); }
    void Reject(const std::string& userId) { lines.push_back(userId + " rejects"); }
    // Makes one line of a whole list, with the ids run together: avatars a1 and a2 give "a1a2". An
    // empty list gives an empty line, which is not the same as no line: the first means that the
    // event came without goods, the second that it did not come.
    template<class T>
    void List(const std::vector<T>& list) {
        std::string line;
        for (const T& item : list) {
            line += item._id;
            // Goods sold by amount have it in the line too, as in "t1 3". The messages call it
            // amount, dominoChipsAmount or goldBonesAmount, and all three are read here from
            // amountValue.
            if constexpr (std::derived_from<T, StoreData>) line += " " + std::to_string(item.amountValue);
        }
        lines.push_back(line);
    }
};

class MainServerMessagesTest : public OnlinePlayer {
protected:
    MainServerMessagesTest() {
        ShowDialogs();
        DialogManager::Instance->LoadingDisabled = true; // it would go in the middle of a test
        SignIn();
        Wait(1); // the game has asked for all that it asks for then
    }
    // A tenth of a second of frames lets the message arrive and be handled before the test looks
    // at what it did.
    void Say(const std::string& message) {
        server.Say(message);
        Wait(0.1);
    }
    // All that messages change.
    std::string Records() const {
        // The parts are joined without names or separators, because the result is compared just
        // with another result of this method. A field that a new message can change has to be
        // added here, else the rubbish test cannot notice that it was touched.
        return Json::Write(data.User()) + Json::Write(data.Player()) + Json::Write(data.Challenge()) +
               data.Room().ToString() + data.Room().GetCurrentRoomId() + data.Match().ToString() +
               data.Match().BotDifficulty + std::to_string(data.Match().IsChallenge) +
               Preferences::Text("gameServerUrl") + std::to_string(settings.IsMaintenance()) +
               std::to_string(PW2118_HasCollectedCondition().GetMainCollectionValue()) +
               std::to_string(table.guests);
    }
    static bool IsOpen(UniversalDialogType dialog) {
        return DialogManager::Instance->DialogOfTypeExist(dialog);
    }

    // Members are made before the constructor's body runs, so the diary listens already while the
    // player signs in. The tests count on an empty diary at their start, so signing in must raise
    // none of the events it listens to.
    Diary diary{network};
};

}

TEST_F(MainServerMessagesTest, a_profile_is_the_players_own_or_anothers) {
    Say(profile);
    EXPECT_EQ(data.User().dominoChipsAmount, 2000u);
    EXPECT_EQ(data.Player().firstName, "Ann");
    Json other = Json::Parse(profile);
    // Without the key the message must raise the other event and leave the player's own data
    // alone, which is why the name is still Ann after Bob's profile has come.
    other.Remove("userKey");
    other.Set("firstName", "Bob");
    Say(other.Print());
    EXPECT_EQ(data.Player().firstName, "Ann");
    EXPECT_THAT(diary.Take(), ElementsAre("profile", "profile of Bob"));
}

TEST_F(MainServerMessagesTest, a_store_list_is_heard_by_who_shows_its_goods) {
    // The member heard is {} where no event may come and {""} where the event comes with an empty
    // list.
    struct Case {
        const char* list;
        const char* data;
        std::vector<std::string> heard;
    };
    // A list with an unknown name, data that is no list and a list with one bad item are heard by
    // nobody. One bad item spoils the whole list: b1 followed by the number 7 does not give "b1".
    for (const Case& at :
         {Case{"chatpacks", R"([{"_id":"c1","data":["Hi"],"order":"1"}])", {"c1"}},
          Case{"avatars", R"([{"_id":"a1"},{"_id":"a2"}])", {"a1a2"}},
          Case{"bones", R"([{"_id":"b1","priceGoldBones":3}])", {"b1"}},
          Case{"tokens", R"([{"_id":"t1","amount":3}])", {"t1 3"}},
          Case{"dominoChips", R"([{"_id":"d1","dominoChipsAmount":500}])", {"d1 500"}},
          Case{"goldBones", R"([{"_id":"g1","goldBonesAmount":7}])", {"g1 7"}}, Case{"bones", "[]", {""}},
          Case{"hats", "[]", {}}, Case{"bones", R"([{"_id":"b1"},7])", {}}, Case{"bones", R"("none")", {}}}) {
        // Doubled braces stand for single ones in a format string; the two plain pairs take the
        // name and the data.
        Say(fmt::format(R"({{"event":"userStore","subEvent":"{}","data":{}}})", at.list, at.data));
        EXPECT_EQ(diary.Take(), at.heard) << at.list << at.data;
    }
    EXPECT_EQ(data.Settings().ChatPack.ChatPackList.at(0)._id, "c1");
    // Checked before the last message, because the bad lists above must not open the dialog, while
    // a userStore message that has no data at all must.
    EXPECT_FALSE(IsOpen(UniversalDialogType::ServerError));
    Say(R"({"event":"userStore","subEvent":"bones"})");
    EXPECT_TRUE(IsOpen(UniversalDialogType::ServerError));
}

TEST_F(MainServerMessagesTest, a_code_ends_the_message_that_carries_it) {
    struct Case {
        int code;
        UniversalDialogType dialog;
    };
    for (const Case& at :
         {Case{100, UniversalDialogType::ServerError}, Case{107, UniversalDialogType::ServerError},
          Case{112, UniversalDialogType::ServerError}, Case{123, UniversalDialogType::ServerMessage}}) {
        // Each message also carries a player who enters. If handling went on after the code, the
        // diary would hold "Bob enters".
        Say(fmt::format(
            R"({{"code":{},"message":"m","event":"playerEntered","player":{{"Id":"bob","firstName":"Bob"}}}})",
            at.code));
        EXPECT_TRUE(IsOpen(at.dialog)) << at.code;
        EXPECT_THAT(diary.Take(), IsEmpty()) << at.code;
        // Three of the cases expect the same dialog, so one left open would let the next case pass
        // without its own.
        DialogManager::Instance->CloseAllOpenDialogs();
        Wait(1);
    }
    // Code 5 is not among those that end a message, so the event beside it is still heard.
    Say(R"({"code":5,"event":"playerEntered","player":{"Id":"bob","firstName":"Bob"}})");
    EXPECT_THAT(diary.Take(), ElementsAre("Bob enters"));
}

TEST_F(MainServerMessagesTest, a_player_who_may_still_end_his_match_is_told_later_of_a_new_version) {
    // While the flag is set, code 122 leaves oldVersion as it was. The same code after the flag is
    // cleared sets it.
    network.IgnoreOldVersionMessage = true;
    Say(R"({"code":122})");
    EXPECT_FALSE(MainManager::I->oldVersion);
    network.IgnoreOldVersionMessage = false;
    Say(R"({"code":122})");
    EXPECT_TRUE(MainManager::I->oldVersion);
}

TEST_F(MainServerMessagesTest, maintenance_waits_until_a_match_is_over) {
    // In these states the flag isMaintenance is passed over, but the rest of the same message
    // still has its effect.
    for (const GameState state :
         {GameState::Loading, GameState::Game, GameState::WaitRound, GameState::Victory}) {
        ShowHub(state);
        Say(R"({"isMaintenance":true,"event":"playerEntered","player":{"Id":"bob","firstName":"Bob"}})");
        EXPECT_FALSE(settings.IsMaintenance());
        EXPECT_THAT(diary.Take(), ElementsAre("Bob enters"));
    }
    for (const GameState state : {GameState::MainMenu, GameState::MatchMaking}) {
        ShowHub(state);
        // The first pass leaves maintenance on, so without this the second would pass whatever the
        // message did.
        settings.SetMaintenance(false);
        Json message = Json::Parse(profile);
        message.Set("isMaintenance", true);
        Say(message.Print());
        EXPECT_TRUE(settings.IsMaintenance());
        EXPECT_THAT(diary.Take(), ElementsAre("profile"));
    }
    ShowHub(GameState::Game);
    settings.SetMaintenance(false);
    // Code 124 is stronger than the member isMaintenance: it turns maintenance on even in
    // GameState::Game, where the member was passed over above.
    Say(R"({"code":124})");
    EXPECT_TRUE(settings.IsMaintenance());
}

TEST_F(MainServerMessagesTest, the_server_leads_to_a_table_unless_the_player_has_stopped_waiting) {
    // Holds back the connection and the match data, so there is no guest and the difficulty stays
    // "none". The table's address is stored all the same.
    network.IgnoreRoomIsReady = true;
    ComeToTable();
    EXPECT_EQ(table.guests, 0);
    EXPECT_EQ(data.Match().BotDifficulty, "none");
    EXPECT_EQ(Preferences::Text("gameServerUrl"), "http://127.0.0.1:" + std::to_string(table.server.Port()));

    network.IgnoreRoomIsReady = false;
    ComeToTable();
    EXPECT_EQ(table.guests, 1);
    EXPECT_EQ(data.Match().BotDifficulty, "easy");
    // Both rates are exact in binary, so they can be compared without a tolerance.
    EXPECT_EQ(data.Match().WinRate, 0.5f);
    EXPECT_EQ(data.Match().TargetWinRate, 0.25f);
    EXPECT_EQ(data.Room().GetCurrentRoomId(), "m1");
    EXPECT_EQ(data.Room().GetCurrentTableIndex(), 2);

    // Without a port the address gets 80, and without isEnciphered it begins with http. The next
    // message gives both and leads to https and 443.
    Say(R"({"event":"roomInfo","gameServer":{"host":"game.example"}})");
    EXPECT_EQ(Preferences::Text("gameServerUrl"), "http://game.example:80");
    Say(R"({"event":"roomInfo","gameServer":{"host":"game.example","port":443,"isEnciphered":true}})");
    EXPECT_EQ(Preferences::Text("gameServerUrl"), "https://game.example:443");
}

// In the menu his profile leads him there.
TEST_F(MainServerMessagesTest, a_table_is_given_up_by_who_plays_another_match_but_no_match_that_runs) {
    SignIn();
    // The search is one for robots.
    for (const GameState state :
         {GameState::MainMenu, GameState::WaitRound, GameState::MatchMaking, GameState::Game}) {
        const bool isPlaying = state == GameState::Game;
        ShowHub(state);
        // Just the last state stands for a match that runs: it is a network game in which the
        // player has a seat. The others get false, so that nothing is carried over from the state
        // before.
        Set(data.Match().IsNetworkGame, isPlaying);
        if (isPlaying) data.Match().TakeSeat();
        // Drops what was asked before, so that the count below is about this one roomIsReady.
        server.requests.clear();
        Say(R"({"msg":"roomIsReady"})");
        Wait(1);
        // The table is kept in the menu and during a running match. In WaitRound and MatchMaking
        // it is given up, with exactly one matchmakingLeave.
        const bool isKept = isPlaying || state == GameState::MainMenu;
        EXPECT_THAT(server.TakeNames(), Contains("matchmakingLeave").Times(isKept ? 0 : 1));
    }
    // The loop has ended in GameState::Game with a running network match. A challenge accepted now
    // is answered with challengeLeft and must not turn that match into a challenge.
    Say(R"({"event":"challengeAccepted","name":"Zozudo Ruvizi","roomId":"m7"})");
    Wait(1);
    EXPECT_THAT(server.TakeNames(), Contains("challengeLeft"));
    EXPECT_FALSE(data.Match().IsChallenge);
}

TEST_F(MainServerMessagesTest, a_friend_who_accepts_is_met_in_the_room_of_the_challenge) {
    // The message names no winPoints, so the room has to take the 150 from the challenge that is
    // already known.
    data.Challenge().winPoints = 150;
    // Set beforehand to show that an accepted challenge clears it.
    Set(data.Match().IsRevenge(), true);
    Say(R"({"event":"challengeAccepted","name":"Zozudo Ruvizi","roomId":"m7","tableIndex":1,"wager":100,)"
        R"("prizeMultiplier":1.8,"gameServer":{"host":"game.example","port":8081}})");
    EXPECT_EQ(data.Room().sceneName, "Zozudo Ruvizi");
    EXPECT_EQ(data.Room().GetCurrentRoomId(), "m7");
    EXPECT_EQ(data.Room().PlayersMax(), 2);
    EXPECT_EQ(data.Room().wager, 100);
    EXPECT_EQ(data.Room().winPoints, 150) << "as the friend has said";
    EXPECT_EQ(data.Challenge().roomId, "m7");
    EXPECT_TRUE(data.Match().IsChallenge);
    EXPECT_TRUE(data.Match().IsNetworkGame);
    EXPECT_FALSE(data.Match().IsRevenge());
    EXPECT_EQ(Preferences::Text("gameServerUrl"), "http://game.example:8081");
    EXPECT_TRUE(IsOpen(UniversalDialogType::ChallengeStart));

    DialogManager::Instance->CloseAllOpenDialogs();
    Wait(1);
    // A rejection undoes what the acceptance above has set: the match is no challenge any more and
    // the challenge has no room.
    Say(R"({"event":"challengeRejected","name":"Bob"})");
    EXPECT_FALSE(data.Match().IsChallenge);
    EXPECT_EQ(data.Challenge().roomId, "");
    EXPECT_TRUE(IsOpen(UniversalDialogType::RejectedChallenge));
}

TEST_F(MainServerMessagesTest, another_match_is_refused_only_to_who_waits_for_it) {
    // The player has just signed in and is in neither of the two states below, so the rejection is
    // not passed on.
    Say(R"({"event":"playerRejectedRematch","userId":"bob"})");
    EXPECT_THAT(diary.Take(), IsEmpty());
    for (const GameState state : {GameState::Victory, GameState::MatchMaking}) {
        ShowHub(state);
        Say(R"({"event":"playerRejectedRematch","userId":"bob"})");
        EXPECT_THAT(diary.Take(), ElementsAre("bob rejects"));
    }
}

TEST_F(MainServerMessagesTest, what_a_live_event_gives_is_kept_until_it_is_shown) {
    data.Player().SetLevel(3);
    Say(R"({"event":"bonusLeverCollected","value":50})");
    EXPECT_EQ(PW2118_HasCollectedCondition().GetMainCollectionValue(), 50);
    EXPECT_EQ(PW2118_HasCollectedCondition().GetAdditionalCollectionValue(), 0);
    data.LiveOps().type = LiveOpsData::Type::NewLevel;
    // The 50 from before the change of type does not count: the first pass gives 50, not 100. The
    // second has the same type and adds to it, 50 + 50 = 100.
    for (const int sum : {50, 100}) {
        Say(R"({"event":"bonusLeverCollected","value":50})");
        EXPECT_EQ(PW2118_HasCollectedCondition().GetMainCollectionValue(), sum);
    }
    EXPECT_EQ(PW2118_HasCollectedCondition().GetAdditionalCollectionValue(), 2000);
    // The type in the message goes before NewLevel in LiveOps. As the type changes again, the sum
    // starts anew: 360, not 460.
    Say(R"({"event":"bonusLeverCollected","value":360,"type":"4"})");
    EXPECT_EQ(PW2118_HasCollectedCondition().GetMainCollectionValue(), 360);
    EXPECT_EQ(PW2118_HasCollectedCondition().GetType(), LiveOpsData::Type::MatchWin) << "by the server's day";
}

TEST_F(MainServerMessagesTest, rubbish_in_any_member_is_one_line_in_the_log_and_changes_nothing) {
    for (
        const std::string& message : {
            profile,
            std::string(R"({"isMaintenance":true})"),
            std::string(R"({"code":124})"),
            std::string(R"({"event":"userStore","subEvent":"tokens","data":[{"_id":"t1","amount":3}]})"),
            std::string(
                R"({"event":"playerEntered","player":{"Id":"bob","firstName":"Bob","index":1,"vip":false}})"),
            std::string(R"({"event":"bonusLeverCollected","value":50})"),
            std::string(R"({"event":"challengeAccepted","name":"R","roomId":"m7","tableIndex":1,"wager":100,)"
                        R"("winPoints":100,"prizeMultiplier":1.8,"gameServer":{"host":"h","port":8081}})"),
            std::string(R"({"event":"challengeRejected","name":"Bob"})"),
            std::string(
                R"({"event":"roomInfo","roomId":"m1","tableIndex":0,"gameServer":{"host":"h","port":1}})"),
            std::string(R"({"msg":"roomIsReady","winRate":0.5,"targetWinRate":0.5,"botDifficulty":"none"})"),
        }) {
        // Takes every good message above through the spoiled forms that Rubbish makes of it. A
        // kind of message added to the game belongs in the list above, in a form that is handled
        // without complaint when whole.
        for (const std::string& rubbish : Rubbish::In(message)) {
            // Taken anew for each form, so that a failure points to the one that caused it.
            const std::string before = Records();
            const LogLines log;
            server.Say(rubbish);
            Frames::Run(0.01);
            // Lines with "SERVER" in them are left out of the count. Of the others there must be
            // exactly one: none would mean that rubbish was passed over in silence, two that it
            // was reported twice.
            EXPECT_EQ(
                std::ranges::count_if(
                    log.lines, [](const std::string& line) { return line.find("SERVER") == line.npos; }),
                1)
                << rubbish;
            EXPECT_THAT(diary.Take(), IsEmpty()) << rubbish;
            EXPECT_EQ(Records(), before) << rubbish;
        }
    }
    Say(R"({"event":"playerEntered","player":{"Id":"bob","firstName":"Bob"}})");
    EXPECT_THAT(diary.Take(), ElementsAre("Bob enters")) << "the connection goes on";
    // Still the first connection: the game has not met rubbish by dropping the line and coming
    // back.
    EXPECT_EQ(server.guests, 1);
}

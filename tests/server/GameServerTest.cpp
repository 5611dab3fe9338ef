/*
 * Plays against a real server in the same process, as games do, and checks what players' accounts
 * hold afterwards. Most tests sign in with Guest or SignIn, send named requests over the player's
 * line, and compare the profile before and after. Local matches go another way: a room is opened
 * over HTTP, the test lets time pass, and then reports the result. Clock::SetUtc stands for
 * waiting hours or days, so the order of clock changes and requests matters. After a Restart a
 * player has to open the main line again before asking anything.
 */
#include "engine/net/Http.h"
#include "tests/LogLines.h"
#include "tests/game/net/Rubbish.h"
#include "tests/server/ServerTest.h"

#include <csignal>
#include <gmock/gmock.h>
#include <sys/mman.h>
#include <sys/resource.h>

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// That a process which ends can still tell.
class SharedNumber {
public:
    // Const concerns the pointer and not the number, so a constant SharedNumber can still be
    // counted up.
    int& operator*() const { return *number; }

private:
    // Shared memory stays common to both processes after a fork, while an ordinary variable would
    // be copied and the child's count lost. It begins at zero, as anonymous memory does.
    int* const number = static_cast<int*>(
        mmap(nullptr, sizeof(int), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
};

// From now on no file of this process can grow beyond some pages.
void FillDisk() {
    // 50,000 bytes for each file. Without ignoring the signal, the first write beyond that would
    // kill the process; ignored, the write fails with an error that the server has to deal with.
    // Call this only in a process that is about to end, since the limit holds for all its files.
    constexpr rlimit size{50'000, RLIM_INFINITY};
    std::signal(SIGXFSZ, SIG_IGN);
    setrlimit(RLIMIT_FSIZE, &size);
}

// Adds plain HTTP requests and local rooms to what the base fixture offers. A local room is played
// on the player's own device, so the server learns only that it was opened and how it is said to
// have ended.
class GameServerTest : public ServerTest {
protected:
    // Waits up to five seconds for the reply, and a late one fails the test.
    std::string Get(const std::string& path) {
        const HttpResult result = Http::Get(server->Address() + path);
        EXPECT_TRUE(WaitUntil(5, [&] { return result.IsDone(); }));
        return result.Value().text;
    }
    Json GetJson(const std::string& path) { return Json::Parse(Get(path)); }
    static Json Body(std::string_view text) { return Json::Parse(text); }
    // Takes id and token from the player object, so a test can spoil the token there and ask
    // again.
    Json OpenLocalRoom(const ScriptedPlayer& player, const char* room) {
        return GetJson(
            fmt::format("/v1/start-room?templateId={}&userId={}&token={}", room, player.id, player.token));
    }
    // Builds only the path. Tests decide when to report the win and whether to report it twice.
    static std::string LocalWin(const Json& room) {
        return fmt::format("/v1/save-room-result?roomId={}&isWinner=true", room["roomId"].Text());
    }
    // 0 means done. A reply without a code gives -1, so it cannot pass for success.
    static std::int64_t Code(ScriptedPlayer& player, std::string_view name, std::string_view body) {
        return Ask(player, name, Body(body))["code"].Whole(-1);
    }
};

}

TEST_F(GameServerTest, a_guest_finds_his_account_again_after_a_restart) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    EXPECT_TRUE(ana->profile["newUser"].Truth());
    EXPECT_FALSE(ana->profile.Has("code")) << "games would take the account for lost";
    EXPECT_EQ(Code(*ana, "updateProfile", R"({"name":"Anabel"})"), 0);
    EXPECT_EQ(Code(*ana, "updateProfile", R"({"tutorialPassedType":"draw"})"), 0);
    EXPECT_EQ(Code(*ana, "countryCode", R"({"code":"PT"})"), 0);
    EXPECT_EQ(Code(*ana, "rateUs", R"({"value":5,"reason":""})"), 0);
    // A profile request does not only read: it can also report that the tutorial is done.
    EXPECT_TRUE(Ask(*ana, "profile", Body(R"({"isTutorialPassed":true})"))["isTutorialPassed"].Truth());
    Restart();
    // The player object still has its id and token, so this signs in to the stored account and
    // does not register a new one.
    ana->OpenMain();
    WaitUntil(5, [&] { return ana->main->IsOpen(); });
    const Json profile = Ask(*ana, "profile");
    EXPECT_EQ(profile["event"].Text(), "profile");
    EXPECT_EQ(profile["userId"].Text(), ana->id);
    EXPECT_EQ(profile["userKey"].Text(), ana->key);
    EXPECT_EQ(profile["token"].Text(), ana->token);
    EXPECT_EQ(profile["firstName"].Text(), "Anabel");
    EXPECT_EQ(profile["country"].Text(), "PT");
    EXPECT_EQ(profile["tutorialsPassed"].Print(), R"(["draw"])");
    EXPECT_TRUE(profile["isTutorialPassed"].Truth());
    EXPECT_TRUE(profile["rateUs"].Truth());

    // Asked for by another player, the profile shows the name but neither the key nor the token,
    // with which Bob could act as Ana.
    const Json other = Ask(*Guest("Bob"), "profile", Json::Object().Add("id", ana->id));
    EXPECT_EQ(other["firstName"].Text(), "Anabel");
    EXPECT_FALSE(other.Has("userKey") || other.Has("token"));
}

TEST_F(GameServerTest, nobody_is_without_a_name_and_farones_stay_whole) {
    EXPECT_EQ(SignIn("register/guest")->profile["firstName"].Text(), "Guest");
    // Sixty characters are kept in full. Below, 58 and the family of five make 63; cutting at 60
    // would leave a torn family, so it goes as a whole and 58 remain.
    const std::string longest(60, 'x');
    EXPECT_EQ(Guest(longest)->profile["firstName"].Text(), longest);
    const std::string family =
        "👨‍👩‍👧"; // of five characters, which the end of a name does not part
    EXPECT_EQ(Guest(longest.substr(2) + family)->profile["firstName"].Text(), longest.substr(2));
}

TEST_F(GameServerTest, only_who_has_the_token_is_the_player) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const Own<ScriptedPlayer> bob = Guest("Bob");
    // A token in a request must not move Bob's line to another account.
    EXPECT_EQ(Ask(*bob, "profile", Json::Object().Add("token", ana->token))["code"].Whole(), 1);
    bob->token = "guessed";
    bob->OpenMain();
    EXPECT_TRUE(WaitUntil(5, [&] { return bob->HasHeard("102"); })) << "he has to sign in again";

    EXPECT_EQ(Code(*ana, "deleteAccount", "{}"), 0);
    // The line is still open after the account is gone, but its requests are refused until she
    // asks for it to be closed.
    EXPECT_EQ(Code(*ana, "profile", "{}"), 1);
    ana->Ask("closeMe");
    EXPECT_TRUE(WaitUntil(5, [&] { return ana->isMainClosed; }));
}

TEST_F(GameServerTest, other_sign_ins_lead_to_the_same_account) {
    const Own<ScriptedPlayer> ana = Guest("Anabel");
    // The token of her present account comes last in the query, which asks for a link: the guest
    // account stays and keeps its name.
    const Own<ScriptedPlayer> linked =
        SignIn("signin/facebook/test-token-of-ana?appId=7&token=" + ana->token);
    EXPECT_EQ(linked->id, ana->id);
    EXPECT_EQ(linked->profile["firstName"].Text(), "Anabel");
    EXPECT_EQ(linked->profile["achievements"]["facebookSignin"].Whole(), 1);
    const Own<ScriptedPlayer> onTablet = SignIn("signin/facebook/test-token-of-ana?appId=7");
    EXPECT_EQ(onTablet->id, ana->id);
    // The second sign-in comes without a token and finds the same account, but gets a token of its
    // own.
    EXPECT_NE(onTablet->token, ana->token);

    const std::string nameless = SignIn("register/guest")->token;
    // A guest without a name of her own takes over that of the linked person, while Anabel above
    // keeps hers.
    const Own<ScriptedPlayer> mia = SignIn("signin/facebook/test-token-of-mia?appId=7&token=" + nameless);
    EXPECT_EQ(mia->profile["firstName"].Text(), "Mia");

    const Own<ScriptedPlayer> rui = SignIn("signin/gameCenter/test-token-of-rui/Ruy?avatarId=hat");
    EXPECT_TRUE(rui->profile["newUser"].Truth());
    // The name in the path is not believed; the one that counts is that of the person behind the
    // sign-in.
    EXPECT_EQ(rui->profile["firstName"].Text(), "Rui");
    // The two queries differ only in the order of their members: a token at the end asks for a
    // link, a token in front is that of the account in use when somebody signs in.
    const auto comeAs = [&](std::string_view name, const ScriptedPlayer& present, bool isLink) {
        const char* query = isLink ? "appId=7&token={}" : "token={}&appId=7";
        return GetJson(fmt::format("/user/signin/facebook/test-token-of-{}?{}", name,
                                   fmt::format(fmt::runtime(query), present.token)));
    };
    // Ana's sign-in already belongs to an account, so it cannot be linked to Rui's as well.
    // Without the wish to link, the same sign-in simply leads to Ana's account.
    EXPECT_EQ(comeAs("ana", *rui, true)["code"].Whole(), 121);
    EXPECT_EQ(comeAs("ana", *rui, false)["userId"].Text(), ana->id);
    EXPECT_EQ(comeAs("kim", *ana, true)["code"].Whole(), 121) << "her account is Ana's";
    // Where a link is refused, an ordinary sign-in still opens a new account for Kim.
    EXPECT_TRUE(comeAs("kim", *ana, false)["newUser"].Truth());
    EXPECT_EQ(Get("/user/signin/facebook/test-token-of-ana?appId=7&token=forgotten"), "")
        << "who links does not change to another account";
}

TEST_F(GameServerTest, only_known_people_sign_in_and_only_on_a_developers_server) {
    EXPECT_EQ(Get("/user/signin/facebook/?userName=Eve"), "");
    EXPECT_EQ(Get("/user/signin/facebook/guessed"), "");
    EXPECT_EQ(GetJson("/people")["people"][0]["name"].Text(), "Ana");

    server.reset();
    // With nothing set but the folder, the server knows none of the test people, while guests can
    // still register.
    server = Make<GameServer>(GameServerSettings{.data = folder.path / "open"});
    EXPECT_EQ(Get("/people"), R"({"people":[]})");
    EXPECT_EQ(Get("/user/signin/facebook/test-token-of-ana"), "");
    EXPECT_FALSE(Guest("Eve")->token.empty());
}

TEST_F(GameServerTest, a_player_is_on_one_phone_at_a_time) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // Opening a second line from the same phone must not sign her out.
    ana->OpenMain(); // after a lost line
    Wait(1);
    EXPECT_FALSE(ana->HasHeard("signedOut"));
    const Own<ScriptedPlayer> other = Make<ScriptedPlayer>(server->Address());
    // The same id and token as Ana's; only the phone is another, and that alone decides who is
    // signed out.
    other->id = ana->id;
    other->token = ana->token;
    other->phone = "tablet";
    other->OpenMain();
    EXPECT_TRUE(WaitUntil(5, [&] { return ana->HasHeard("signedOut") && ana->isMainClosed; }));
    EXPECT_EQ(Ask(*other, "profile")["userId"].Text(), ana->id);
    EXPECT_FALSE(other->HasHeard("signedOut"));
}

TEST_F(GameServerTest, claims_are_paid_within_their_bounds) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // Prizes for videos are paid only once the videos can have ended, and a new guest has had no
    // time for one.
    Clock::SetUtc(Clock::UtcNow() + std::chrono::minutes(1)); // in which she has watched some videos
    struct Case {
        std::string_view claim;
        std::string_view member;
        std::vector<int> gains; // of the same claim, again and again
    };
    // The order counts, since all cases share one account and one day. Tutorial: twice 50 is paid
    // in full, then of 5,000 only 1,900, which makes 2,000 in all, and after that nothing. A new
    // level pays nothing while no level was reached. One video pays at most 9,400 chips or one
    // token, whatever is claimed. A lost offline game takes 400 away.
    const Case cases[] = {
        {R"({"type":"dominoChips","amount":50,"reason":"tutorial"})", "dominoChipsAmount", {50, 50}},
        {R"({"type":"dominoChips","amount":5000,"reason":"tutorial"})", "dominoChipsAmount", {1900, 0}},
        {R"({"type":"dominoChips","amount":750,"reason":"newLevel"})", "dominoChipsAmount", {0}},
        {R"({"type":"dominoChips","amount":9400,"reason":"ad"})", "dominoChipsAmount", {9400, 9400}},
        {R"({"type":"dominoChips","amount":900000000,"reason":"ad"})", "dominoChipsAmount", {9400}},
        {R"({"type":"dominoChips","amount":-400,"reason":"offlineGame"})", "dominoChipsAmount", {-400}},
        {R"({"type":"dominoChips","amount":10000,"reason":"offlineGame"})",
         "dominoChipsAmount",
         {10000, 10000}},
        {R"({"type":"dominoChips","amount":1500000,"reason":"debug"})", "dominoChipsAmount", {1500000}},
        {R"({"type":"token","amount":2,"reason":"ad"})", "tokens", {1}},
    };
    for (const auto& [claim, member, gains] : cases) {
        for (const int gain : gains) {
            const std::int64_t before = Ask(*ana, "profile")[member].Whole();
            // The code is 0 even if nothing or only a part is paid, so the gain has to be read
            // from the profile.
            EXPECT_EQ(Code(*ana, "winThing", claim), 0) << claim;
            EXPECT_EQ(Ask(*ana, "profile")[member].Whole() - before, gain) << claim;
        }
    }
    // Claims 90 tokens but gets 20.
    const std::string_view apology = R"({"type":"token","amount":90,"reason":"apologizesPushNotifications"})";
    const std::int64_t tokens = Ask(*ana, "profile")["tokens"].Whole();
    EXPECT_EQ(Code(*ana, "winThing", apology), 0);
    EXPECT_EQ(Code(*ana, "winThing", apology), 1) << "it comes once";
    EXPECT_EQ(Ask(*ana, "profile")["tokens"].Whole() - tokens, 20);
    EXPECT_TRUE(Ask(*ana, "profile")["isGotApologizesTokens2022"].Truth());

    // The two claims of 10,000 above have used up what offline games bring in a day.
    const std::string_view offline = R"({"type":"dominoChips","amount":100,"reason":"offlineGame"})";
    EXPECT_EQ(Code(*ana, "winThing", offline), 1) << "the rest comes on the next day";
    EXPECT_EQ(Code(*ana, "winThing", R"({"type":"token","amount":1,"reason":"luck"})"), 1);
    // A game keeps a claim with an id and sends it again until it is confirmed. So what can never
    // be paid is answered with 0, to end the asking, while k1 gets 1 because it can still be paid
    // on another day.
    for (const auto& [kept, code] :
         {std::pair(R"({"type":"dominoChips","amount":100,"reason":"offlineGame","id":"k1"})", 1),
          std::pair(R"({"type":"token","amount":1,"reason":"luck","id":"k2"})", 0),
          std::pair(R"({"type":"invalid","amount":1,"reason":"hilo","id":"k3"})", 0),
          std::pair(R"({"type":"token","amount":9,"reason":"apologizesPushNotifications","id":"k4"})", 0)})
        EXPECT_EQ(Code(*ana, "winThing", kept), code) << "or its game would ask for ever: " << kept;

    // The same id three times counts once: 600 points lead from level 1 to level 3.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Code(*ana, "xp", R"({"amount":600,"id":"a7"})"), 0);
    EXPECT_EQ(Ask(*ana, "profile")["level"].Whole(), 3);
    const std::int64_t before = Chips(*ana);
    // Nine claims for two new levels: only two of them are paid, one of them cut to 750, and the
    // others bring nothing.
    for (int i = 0; i < 9; ++i)
        Code(*ana, "winThing", R"({"type":"dominoChips","amount":1000,"reason":"newLevel"})");
    EXPECT_EQ(Chips(*ana) - before, 750 + 1000) << "for two new levels";
}

TEST_F(GameServerTest, rooms_open_with_the_players_level) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // The names of the open rooms for two, in the order of the server's list. The order is part of
    // what the test compares.
    const auto open = [&] {
        const Json rooms = Ask(*ana, "rooms");
        std::string names;
        for (const Json& room : rooms["data"].Elements()) {
            if (room["isAvailable"].Truth() && room["neededPlayersAmount"].Whole() == 2)
                names += room["name"].Text() + ", ";
        }
        return names;
    };
    EXPECT_EQ(open(), "Zezeda Rirav, Zozudo Ruvizi, VIP Club, ");
    // 600 points make level 3, which opens one more room.
    Code(*ana, "xp", R"({"amount":600})");
    EXPECT_EQ(open(), "Zezeda Rirav, Zozudo Ruvizi, Rock 'n' Roll, VIP Club, ");
}

TEST_F(GameServerTest, developers_give_themselves_chips_only_on_their_own_server) {
    constexpr std::string_view claim = R"({"type":"dominoChips","amount":100,"reason":"debug"})";
    EXPECT_EQ(Code(*Guest("Ana"), "winThing", claim), 0);
    Stop();
    // The same claim on a server that was given nothing but its folder.
    server = Make<GameServer>(GameServerSettings{.data = folder.path / "server"});
    EXPECT_EQ(Code(*Guest("Eve"), "winThing", claim), 1);
}

TEST_F(GameServerTest, the_team_reads_in_its_log_what_games_tell) {
    const LogLines log;
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // The line break in the report must come out as the two characters \n, so that one report
    // stays one line of the log and cannot pretend to be several.
    ana->Ask("debugLog", Json::Object().Add("place", "table").Add("log", "no tile\nto hang on"));
    Wait(0.2);
    EXPECT_THAT(log.lines, Contains(HasSubstr(R"(tells: "table" "no tile\nto hang on")")));
}

// Also if it comes to the disk's end in the middle of it.
TEST_F(GameServerTest, what_was_confirmed_is_kept_when_the_disk_is_full) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const std::int64_t tokens = Ask(*ana, "profile")["tokens"].Whole();
    // The account's store may be open in one process only, so the server here stops before the
    // child starts its own on the same folder.
    Stop();
    const SharedNumber confirmed;
    // Runs in a child process that EXPECT_EXIT starts. The limit of the disk and the server's end
    // therefore do not touch the test itself.
    const auto claimUntilFull = [&] {
        Restart();
        ana->OpenMain();
        WaitUntil(5, [&] { return ana->main->IsOpen(); });
        // Only after signing in, so that starting the server and opening the line cannot be what
        // fails.
        FillDisk();
        // The server has to end the process when it cannot store a claim. If all 200 came through,
        // the function would return and the test would fail.
        for (int i = 0; i < 200; ++i) {
            // Counts only after the confirmation has reached the player, since that is the promise
            // the server must keep.
            if (Code(*ana, "winThing", R"({"type":"token","amount":1,"reason":"debug"})") == 0) ++*confirmed;
        }
    };
    EXPECT_EXIT(claimUntilFull(), testing::ExitedWithCode(EXIT_FAILURE), "");
    // Shows that the disk became full only after some claims, and not at the first one.
    EXPECT_GT(*confirmed, 3);
    Restart();
    ana->OpenMain();
    WaitUntil(5, [&] { return ana->main->IsOpen(); });
    // Exactly as many: no confirmed token is lost, and the claim at which the server ended does
    // not count either.
    EXPECT_EQ(Ask(*ana, "profile")["tokens"].Whole(), tokens + *confirmed);
}

TEST_F(GameServerTest, what_comes_once_comes_once) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const std::int64_t start = Chips(*ana);
    // The welcome bonus comes on top of the 250 chips that a guest has from the start.
    EXPECT_EQ(Ask(*ana, "bonus", Body(R"({"bonus":"welcome"})"))["bonus"]["dominoChips"].Whole(), 250);
    EXPECT_EQ(Code(*ana, "bonus", R"({"bonus":"welcome"})"), 1);
    EXPECT_EQ(Code(*ana, "collectNow", "{}"), 0);
    EXPECT_EQ(Code(*ana, "collectNow", "{}"), 1);
    EXPECT_NEAR(Ask(*ana, "profile")["nextCollectNowIn"].Whole(), 3600, 5);
    EXPECT_EQ(Chips(*ana), start + 250 + 600);

    EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1})"), 0) << "the free one of the day";
    // The free token is used first and leaves the count alone, so the next spending takes the one
    // she owns and only the third is refused.
    EXPECT_EQ(Ask(*ana, "profile")["tokens"].Whole(), 1);
    EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1})"), 0);
    EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1})"), 1);
    EXPECT_EQ(Ask(*ana, "profile")["tokens"].Whole(), 0);

    // After an hour the chips can be collected again, but a new free token takes until the next
    // day.
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(1));
    EXPECT_EQ(Code(*ana, "collectNow", "{}"), 0);
    EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1})"), 1);
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(23));
    // The same id three times spends one token, and each repetition is confirmed. The new id t2
    // shows that the free one is really gone.
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1,"id":"t1"})"), 0);
    EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1,"id":"t2"})"), 1);
    // The id was already used for spending. Spendings and prizes must be told apart, or this prize
    // would be taken for a repetition and not be paid.
    EXPECT_EQ(Code(*ana, "winThing", R"({"type":"token","amount":1,"reason":"spinwheel","id":"t1"})"), 0);
    EXPECT_EQ(Ask(*ana, "profile")["tokens"].Whole(), 1) << "the prize has the id of its token";
}

TEST_F(GameServerTest, each_day_something_brings_more) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const Json today = Ask(*ana, "bonusLever")["bonusLever"];
    EXPECT_EQ(today["type"].Text(), "0") << "experience";
    // The base fixture's date. The day runs from midnight to midnight in UTC.
    EXPECT_EQ(today["startAt"].Text(), "2026-03-14T00:00:00+00:00");
    EXPECT_EQ(today["endAt"].Text(), "2026-03-14T23:59:59+00:00");
    Choose(*ana, roomForTwo);
    ASSERT_TRUE(WaitUntil(3000, [&] { return ana->HasHeard("matchEnd"); }));
    // A win brings 100 points and a loss 25. The bonus of the day adds the same again, so the
    // profile shows twice as much.
    const int xp = ana->Heard("matchEnd")["winnerId"].Text() == ana->id ? 100 : 25;
    EXPECT_EQ(ana->Heard("bonusLeverCollected")["value"].Whole(), xp);
    EXPECT_EQ(Ask(*ana, "profile")["xpAmount"].Whole(), 2 * xp);

    // Each row claims 100 chips, and the gain shows the bonus: on the day of type 2 videos are
    // doubled and scratchers are not; on that of type 3 a scratcher brings half as much again and
    // videos nothing more.
    const struct {
        int days;
        std::string_view type, reason;
        int gain;
    } others[] = {
        {3, "2", "ad", 200}, {3, "2", "scratcher", 100}, {6, "3", "scratcher", 150}, {6, "3", "ad", 100}};
    const Clock::Utc start = Clock::UtcNow();
    for (const auto& day : others) {
        // Counted from the fixed start and not from the row before, so two rows can fall on the
        // same day.
        Clock::SetUtc(start + std::chrono::days(day.days));
        // A scratcher prize is paid only for a spent token.
        Code(*ana, "spendToken", R"({"amount":1})");
        EXPECT_EQ(Ask(*ana, "bonusLever")["bonusLever"]["type"].Text(), day.type);
        const std::int64_t before = Chips(*ana);
        Ask(*ana, "winThing",
            Json::Object().Add("type", "dominoChips").Add("amount", 100).Add("reason", day.reason));
        EXPECT_EQ(Chips(*ana) - before, day.gain) << day.reason;
        // The message names only what was added, so 200 for a claim of 100 is announced as 100.
        if (day.gain > 100) EXPECT_EQ(ana->Heard("bonusLeverCollected")["value"].Whole(), day.gain - 100);
    }
}

TEST_F(GameServerTest, missions_are_counted_and_paid_anew_each_day) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(23));
    // Asking for the missions also pays those that are done. The loop below therefore has to ask
    // before it looks at the chips.
    const auto progressOf = [&](std::size_t mission) {
        return Ask(*ana, "dailyMissions")["data"].Elements()[mission]["progress"].Whole();
    };
    // The second match goes over midnight.
    for (const auto& [minutes, rounds, wins, reward] :
         {std::tuple(55, 1, 1, 0), {6, 1, 1, 0}, {3, 2, 2, 200}, {3, 3, 2, 300}}) {
        const Json room = OpenLocalRoom(*ana, roomForTwo);
        // Read after the room was opened, and yet the gain contains the wager: it is taken with
        // the result and not at the opening.
        const std::int64_t before = Chips(*ana);
        Clock::SetUtc(Clock::UtcNow() + std::chrono::minutes(minutes));
        EXPECT_EQ(Get(LocalWin(room)), R"({"code":0})");
        EXPECT_EQ(progressOf(0), rounds);
        EXPECT_EQ(progressOf(1), wins);
        EXPECT_EQ(Chips(*ana) - before, 2 * 90 - wager + reward);
    }
}

TEST_F(GameServerTest, results_of_local_rooms_count_once) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // The list of players holds only the bots, and each seat adds 90 to what the winner gets: 180
    // at the table for two and 360 at that for four.
    for (const auto& [room, bots] : {std::pair(roomForTwo, 1), std::pair(roomForFour, 3)}) {
        const Json opened = OpenLocalRoom(*ana, room);
        EXPECT_EQ(opened["players"].Elements().size(), bots);
        // A win reported at once would count as lost.
        Clock::SetUtc(Clock::UtcNow() + std::chrono::minutes(3));
        const std::int64_t before = Chips(*ana);
        const std::string result = LocalWin(opened) + "&earnXp=";
        EXPECT_EQ(Get(result + "True"), R"({"code":0})");
        const std::int64_t after = Chips(*ana);
        EXPECT_EQ(after - before, (bots + 1) * 90 - wager);
        // The room must stay settled over a restart, or the same win could be cashed in again. The
        // second form differs only in its last member and must not pass for a new result.
        Restart();
        EXPECT_EQ(Get(result + "True"), R"({"error":2})");
        EXPECT_EQ(Get(result + "False"), R"({"error":2})");
        ana->OpenMain();
        WaitUntil(5, [&] { return ana->main->IsOpen(); });
        EXPECT_EQ(Chips(*ana), after);
    }
    const std::int64_t before = Chips(*ana);
    // The missions were done by the two wins but are paid only when she asks for them. Asking
    // twice shows that they are paid once.
    for (int i = 0; i < 2; ++i) {
        Ask(*ana, "dailyMissions");
        EXPECT_EQ(Chips(*ana) - before, 200 + 300)
            << "two of the day's missions are done, and her game tells her";
    }
    EXPECT_EQ(OpenLocalRoom(*ana, "arabian-night-2").Print(), R"({"error":1})") << "she cannot pay for it";
    // Gives her enough chips, so that the next refusal is not for want of money.
    Code(*ana, "winThing", R"({"type":"dominoChips","amount":1000,"reason":"debug"})");
    EXPECT_EQ(OpenLocalRoom(*ana, "sports-bar-8").Print(), R"({"error":1})") << "it is a tournament";
    // With this token even the room that she could open before is refused, though the id is right.
    ana->token = "guessed";
    EXPECT_EQ(OpenLocalRoom(*ana, roomForTwo).Print(), R"({"error":1})")
        << "somebody else would play for her";
}

TEST_F(GameServerTest, local_matches_are_won_one_after_the_other) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    std::vector<Json> rooms;
    // Five rooms are opened at the same moment and a sixth after 35 seconds; then all six are
    // reported as won. Only so many wins count as could have been played one after the other:
    // three fit into 35 seconds, and the rest are booked as losses.
    for (int i = 0; i < 5; ++i) rooms.push_back(OpenLocalRoom(*ana, roomForTwo));
    Clock::SetUtc(Clock::UtcNow() + std::chrono::seconds(35));
    rooms.push_back(OpenLocalRoom(*ana, roomForTwo));
    for (const Json& room : rooms) EXPECT_EQ(Get(LocalWin(room)), R"({"code":0})");
    EXPECT_EQ(Ask(*ana, "profile")["gamesAmount"].Print(), R"({"wins":3,"losses":3,"forfeits":0,"total":6})");
}

// Of a computer with a wrong date, for example, or with a second system.
TEST_F(GameServerTest, a_clock_that_was_wrong_takes_nothing) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    int wins = 0;
    // Opens a room, makes the clock jump, then lets 15 seconds really pass and reports a win. Each
    // call must count as one more win, so the length of a match cannot be taken from the date: ten
    // minutes back would make it negative.
    const auto playWhileClockJumps = [&](Clock::Ticks jump) {
        const Json room = OpenLocalRoom(*ana, roomForTwo);
        Clock::SetUtc(Clock::UtcNow() + jump);
        Wait(15);
        Get(LocalWin(room));
        EXPECT_EQ(Ask(*ana, "profile")["gamesAmount"]["wins"].Whole(), ++wins);
    };
    constexpr std::chrono::days far(40);
    playWhileClockJumps(-std::chrono::minutes(10));
    playWhileClockJumps({});
    playWhileClockJumps(far);
    // Collected and spent while the date is 40 days ahead, so both are stored with a day that lies
    // in the future once the clock is right again.
    EXPECT_EQ(Code(*ana, "collectNow", "{}"), 0);
    EXPECT_EQ(Code(*ana, "spendToken", R"({"amount":1})"), 0) << "the free one of the day";
    playWhileClockJumps(-far);
    // After this the server has only what is stored, including the dates from the future.
    Restart();
    ana->OpenMain();
    WaitUntil(5, [&] { return ana->main->IsOpen(); });
    playWhileClockJumps({});

    // An hour at most, and not the 40 days until the stored date comes round.
    EXPECT_NEAR(Ask(*ana, "profile")["nextCollectNowIn"].Whole(), 3600, 60);
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(1));
    EXPECT_EQ(Code(*ana, "collectNow", "{}"), 0);
    // An hour is enough for the chips but not for the token, which is back only after the whole
    // day.
    EXPECT_FALSE(Ask(*ana, "profile")["freeToken"].Truth());
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(23));
    EXPECT_TRUE(Ask(*ana, "profile")["freeToken"].Truth());
}

TEST_F(GameServerTest, a_part_of_the_wager_of_the_last_lost_match_comes_back_once) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // Gives what was really paid. The code is 0 in any case, also when nothing comes back.
    const auto claim = [&](int amount) {
        const std::int64_t before = Chips(*ana);
        const Json refund = Json::Object()
                                .Add("type", "dominoChips")
                                .Add("amount", amount)
                                .Add("reason", "matchResultRefund");
        EXPECT_EQ(Ask(*ana, "winThing", refund)["code"].Whole(-1), 0);
        return Chips(*ana) - before;
    };
    EXPECT_EQ(claim(50), 0) << "nothing was lost";
    Get(LocalWin(OpenLocalRoom(*ana, roomForTwo))); // in no time, so it is lost
    // 5,000 is claimed, but no more than half the wager is paid, and the next claim finds the loss
    // already settled.
    EXPECT_EQ(claim(5000), wager / 2);
    EXPECT_EQ(claim(50), 0);

    // Pays for the dear rooms below.
    Code(*ana, "winThing", R"({"type":"dominoChips","amount":1000000,"reason":"debug"})");
    struct Case {
        const char* room;
        int afterItsEnd;
        int forLeaving;
    };
    // What comes back at most after a match played to its end, and after one that was left. In the
    // dearest room these are 25,000 and 2,400, while in the cheapest there is no difference.
    const Case cases[] = {
        {"sports-bar-2", 250, 250},      {"hawaii-2", 1200, 1250},      {"regalis-2", 1200, 2400},
        {"treasure-cave-2", 2500, 2400}, {"the-vault-2", 25'000, 2400},
    };
    for (const Case& at : cases) {
        // Each claim needs a loss of its own, since a loss is refunded once.
        for (const bool hasLeft : {false, true}) {
            const std::string result =
                fmt::format("/v1/save-room-result?roomId={}&isWinner=false&earnXp={}",
                            OpenLocalRoom(*ana, at.room)["roomId"].Text(), hasLeft ? "False" : "True");
            EXPECT_EQ(Get(result), R"({"code":0})");
            // Claims far more than any bound in the table, so the gain is the bound.
            EXPECT_EQ(claim(900'000), hasLeft ? at.forLeaving : at.afterItsEnd) << at.room;
        }
    }
}

TEST_F(GameServerTest, the_shop_sells_for_its_price) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const Json offers = Ask(*ana, "userStore", Body(R"({"type":"avatars","flow":"a"})"));
    EXPECT_EQ(offers["subEvent"].Text(), "avatars");
    // The id goes out twice, as id and as buyId, and the amount is one.
    const auto buy = [&](std::string_view what, std::string_view id, std::string_view pay) {
        return Ask(*ana, "buy",
                   Json::Object()
                       .Add("whatToPay", pay)
                       .Add("whatToBuy", what)
                       .Add("id", id)
                       .Add("buyId", id)
                       .Add("amount", 1));
    };
    // She has only 250 chips. The reply names the currency that she lacks, and nothing is bought.
    EXPECT_EQ(buy("avatar", "flower", "dominoChips")["priceType"].Text(), "dominoChips");
    EXPECT_EQ(Code(*ana, "activeAvatar", R"({"id":"flower"})"), 1) << "it is not his yet";
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(1)); // in which he has watched many videos
    Code(*ana, "winThing", R"({"type":"dominoChips","amount":1400,"reason":"ad"})");
    const Json bought = buy("avatar", "flower", "dominoChips");
    EXPECT_EQ(bought["code"].Whole(-1), 0);
    EXPECT_EQ(bought["type"].Text(), "avatar");
    EXPECT_EQ(bought["id"].Text(), "flower");
    // 250 and 1,400 for a video make 1,650; the flower costs 1,500.
    EXPECT_EQ(Chips(*ana), 150);
    EXPECT_EQ(buy("avatar", "flower", "dominoChips")["code"].Whole(), 1) << "he has it already";
    EXPECT_EQ(buy("bone", "rosewood", "dominoChips")["code"].Whole(), 1) << "it costs gold bones";
    EXPECT_EQ(Ask(*ana, "profile")["avatars"].Print(),
              R"([{"_id":"hat","url":"","isActive":true},{"_id":"flower","url":"","isActive":false}])")
        << "he chooses himself when he wears it";
    EXPECT_EQ(Code(*ana, "activeAvatar", R"({"id":"flower"})"), 0);
    EXPECT_EQ(Ask(*ana, "profile")["avatars"].Print(),
              R"([{"_id":"hat","url":"","isActive":false},{"_id":"flower","url":"","isActive":true}])");
}

TEST_F(GameServerTest, only_friends_see_how_a_player_is_and_how_to_reach_him) {
    const Own<ScriptedPlayer> ana = SignIn("signin/facebook/test-token-of-ana");
    const Own<ScriptedPlayer> rui = SignIn("signin/facebook/test-token-of-rui");
    const Own<ScriptedPlayer> kim = SignIn("signin/facebook/test-token-of-kim");
    const Own<ScriptedPlayer> guest = Guest("Eve");
    // The names that come back for an access token. The order is compared too.
    const auto friendsOf = [](ScriptedPlayer& asker, std::string_view token) {
        std::vector<std::string> names;
        const Json reply = Ask(asker, "facebookUserFriends", Json::Object().Add("accessToken", token));
        for (const Json& person : reply["data"].Elements()) names.push_back(person["name"].Text());
        return names;
    };
    EXPECT_THAT(friendsOf(*ana, "test-token-of-ana"), ElementsAre("Rui", "Mia"));
    EXPECT_THAT(friendsOf(*kim, "test-token-of-kim"), ElementsAre());
    EXPECT_THAT(friendsOf(*guest, "guessed"), ElementsAre());
    // Kim shows Ana's access token and gets nothing: it has to belong to the account that asks.
    EXPECT_THAT(friendsOf(*kim, "test-token-of-ana"), ElementsAre());

    // Contains Ana herself and an empty id, neither of which may come back as a friend.
    const Json everybody = Body(R"({"ids":["test-ana","test-rui","test-mia","test-kim",""]})");
    const Json seen = Ask(*ana, "userFriends", everybody)["data"];
    EXPECT_EQ(seen.Elements().size(), 1) << "Mia does not play, and Kim is no friend";
    EXPECT_EQ(seen[0]["_key"].Text(), rui->key);
    // The same ids from others bring nobody, so knowing an id is not enough to get a player's key.
    for (ScriptedPlayer* stranger : {kim.get(), guest.get()}) {
        EXPECT_EQ(Ask(*stranger, "userFriends", everybody)["data"].Elements().size(), 0);
    }
}

TEST_F(GameServerTest, friends_meet_at_a_table) {
    const Own<ScriptedPlayer> ana = SignIn("signin/facebook/test-token-of-ana");
    const Own<ScriptedPlayer> bob = SignIn("signin/facebook/test-token-of-rui");
    // Ana needs the id and key from this reply for her challenge, and the server gives them only
    // to friends.
    const Json friendly =
        Ask(*ana, "userFriends", Json::Object().Add("ids", Json::List().Add("test-rui")))["data"][0];
    EXPECT_TRUE(friendly["isOnline"].Truth());
    const Json challenge = Json::Object()
                               .Add("templateId", roomForTwo)
                               .Add("friendId", friendly["_id"])
                               .Add("friendKey", friendly["_key"]);
    // Waits for the challenge and answers with the ids that it brought. It is copied before the
    // pushes are cleared, and they are cleared so that a later call does not take this one for a
    // new challenge.
    const auto answer = [&](int yes) {
        EXPECT_TRUE(WaitUntil(1, [&] { return bob->HasHeard("challengeFriend"); }));
        const Json asked = bob->Heard("challengeFriend");
        bob->pushes.clear();
        bob->Ask("challengeAnswer", Json::Object()
                                        .Add("templateId", roomForTwo)
                                        .Add("challengerId", asked["challengerId"])
                                        .Add("challengerKey", asked["challengerKey"])
                                        .Add("answer", yes));
    };

    EXPECT_EQ(Ask(*ana, "challenge", challenge)["code"].Whole(-1), 0);
    answer(0);
    EXPECT_TRUE(WaitUntil(1, [&] { return ana->HasHeard("challengeRejected"); }));
    Ask(*ana, "challenge", challenge);
    // Ana takes her challenge back before he has answered, and he is told.
    Ask(*ana, "challengeLeft");
    EXPECT_TRUE(WaitUntil(1, [&] { return bob->HasHeard("challengeLeft"); }));

    Ask(*ana, "challenge", challenge);
    answer(1);
    EXPECT_TRUE(WaitUntil(
        1, [&] { return ana->HasHeard("challengeAccepted") && bob->HasHeard("challengeAccepted"); }));
    ana->Ask("challengeJoin", Json::Object().Add("roomId", ana->room["roomId"]).Add("tableIndex", 0));
    EXPECT_TRUE(WaitUntil(3000, [&] { return ana->HasHeard("matchEnd") && bob->HasHeard("matchEnd"); }));

    // Forgets what she heard in the first match, so that the wait below cannot end with an old
    // message.
    ana->pushes.clear();
    Ask(*ana, "challenge", challenge);
    answer(1);
    // He has accepted but goes to another table before she joins, so her joining has to end with a
    // message and not with waiting for him.
    Choose(*bob, roomForFour);
    ana->Ask("challengeJoin", Json::Object().Add("roomId", ana->room["roomId"]).Add("tableIndex", 0));
    EXPECT_TRUE(WaitUntil(1, [&] { return ana->HasHeard("challengeLeft"); })) << "he has found another table";
    EXPECT_TRUE(WaitUntil(30, [&] { return bob->HasHeard("matchStart"); }));
    // The broken appointment must not follow him: his new table has all its four seats filled.
    EXPECT_EQ(bob->match.players.size(), 4);

    // Closes his line, after which the server should take him for absent.
    bob->main.reset();
    Wait(0.2);
    EXPECT_EQ(Ask(*ana, "challenge", challenge)["code"].Whole(), 116) << "he is not there";
}

TEST_F(GameServerTest, the_ranking_begins_with_the_asker_and_goes_on_page_by_page) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    const auto ask = [&](std::string_view type, int offset) {
        return Ask(*ana, "userRank", Json::Object().Add("type", type).Add("offset", offset));
    };
    const Json first = ask("world", 0);
    EXPECT_EQ(first["first"][0]["_id"].Text(), ana->id);
    EXPECT_EQ(first["other"].Elements().size(), 30);
    int place = 0;
    // The offset is the number of rows seen so far, so no row may come twice or be left out: the
    // ranks have to run 1, 2, 3 without a gap. The loop ends with the first empty page.
    for (Json page = first; page["other"].Elements().size() > 0; page = ask("world", place)) {
        for (const Json& row : page["other"].Elements()) EXPECT_EQ(row["rank"].Whole(), ++place);
    }
    EXPECT_EQ(place, first["totalPlayers"].Whole());
    // She is last of all, so her rank is the number of players.
    EXPECT_EQ(first["first"][0]["rank"].Whole(), place) << "nobody has less than a new player";

    Code(*ana, "winThing", R"({"type":"dominoChips","amount":1000000,"reason":"debug"})");
    Wait(1);
    const Json leading = ask("world", 0);
    EXPECT_EQ(leading["first"][0]["rank"].Whole(), 1);
    // Her own row stands in front, so the others begin with the second place.
    EXPECT_EQ(leading["other"][0]["rank"].Whole(), 2);
}

TEST_F(GameServerTest, the_leaders_of_today_begin_anew_at_midnight_in_new_york) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // Moves the clock and gives the number of players on the daily list. Rank 0 means that she is
    // not on it, which is also checked each time.
    const auto countLeaders = [&](Clock::Utc now) {
        Clock::SetUtc(now);
        Wait(1);
        const Json page = Ask(*ana, "userRank", Body(R"({"type":"daily"})"));
        EXPECT_EQ(page["first"][0]["rank"].Whole(-1), 0) << "she has won nothing";
        return page["totalPlayers"].Whole();
    };
    // In March 2026 New York is already on summer time, four hours behind UTC, so its midnight is
    // at 04:00 UTC. One minute earlier the old list must still stand.
    const Clock::Utc midnight =
        std::chrono::sys_days{std::chrono::year{2026} / 3 / 14} + std::chrono::hours(4);
    EXPECT_GT(countLeaders(midnight - std::chrono::minutes(1)), 40);
    EXPECT_EQ(countLeaders(midnight), 0);
}

// Every request with something else in each of its members: it is refused with one line in the log, or what
// is wrong is not looked at. The next request finds everything as it was.
TEST_F(GameServerTest, rubbish_in_a_request_changes_nothing) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    Clock::SetUtc(Clock::UtcNow() + std::chrono::hours(1)); // in which she has watched many videos
    // With 2,250 chips she can pay 1,500 for the flower in the list below, so a spoiled purchase
    // is not refused merely for want of money.
    Code(*ana, "winThing", R"({"type":"dominoChips","amount":2000,"reason":"ad"})");
    // Each body is one that a game could send. Rubbish::In makes the spoiled ones from it, so a
    // new request needs only a line here.
    const std::pair<std::string_view, std::string_view> requests[] = {
        {"profile",
         R"({"appVersion":"1","advertisingId":"a","deviceId":"d","adid":"","os":"o","id":"x","isTutorialPassed":true})"},
        {"updateProfile", R"({"name":"Ana"})"},
        {"updateProfile", R"({"tutorialPassedType":"allfive"})"},
        {"countryCode", R"({"code":"US"})"},
        {"rateUs", R"({"value":5,"reason":"fun"})"},
        {"activeAvatar", R"({"id":"hat"})"},
        {"activeBone", R"({"id":"57358d5dd33b868bc1134658"})"},
        {"activeCharm", R"({"id":"r"})"},
        {"xp", R"({"amount":10})"},
        {"winThing", R"({"type":"dominoChips","amount":10,"reason":"ad"})"},
        {"winThing", R"({"type":"avatar","amount":1,"reason":"spinwheel"})"},
        {"bonus", R"({"bonus":"thanks"})"},
        {"spendToken", R"({"amount":1})"},
        {"userStore", R"({"type":"bones","flow":"a"})"},
        {"userStore", R"({"currency":"dominoChips","flow":"a","discount":0})"},
        {"buy",
         R"({"whatToPay":"dominoChips","whatToBuy":"avatar","id":"flower","buyId":"flower","amount":1,"content":""})"},
        {"userRank", R"({"type":"daily","offset":30})"},
        {"userFriends", R"({"ids":["1"]})"},
        {"challenge", R"({"templateId":"t","friendId":"f","friendKey":"k"})"},
        {"challengeAnswer", R"({"templateId":"t","challengerId":"f","challengerKey":"k","answer":1})"},
        {"challengeJoin", R"({"roomId":"r","tableIndex":0})"},
        {"chooseRoom",
         R"({"templateId":"573586ead33b868bc1134654","isFast":true,"flow":"a","flow2252":[1]})"},
        {"matchmakingLeave", R"({"leftForever":1,"when":"x"})"},
    };
    for (const auto& [name, body] : requests) {
        for (const std::string& spoiled : Rubbish::In(std::string(body))) {
            SCOPED_TRACE(fmt::format("{} {}", name, spoiled));
            const Json before = Ask(*ana, "profile");
            // Begins after the profile was asked for, so it holds only the lines that this one
            // request causes.
            const LogLines log;
            // Sends without waiting for a reply and keeps the number, by which the answer is found
            // further down.
            const int number = ana->Ask(name, Body(spoiled));
            Wait(0.1);
            EXPECT_LE(log.lines.size(), 1);
            const Json after = Ask(*ana, "profile");
            const bool isRefused = ana->ReplyTo(number)["code"].Whole() != 0;
            // The profiles must be equal to the letter. Only msgId differs in every reply and is
            // set to 0 on both sides.
            if (isRefused)
                EXPECT_EQ(Json(before).Set("msgId", 0).Print(), Json(after).Set("msgId", 0).Print());
            // Both ways: a refusal leaves one line, and a request that is accepted leaves none.
            EXPECT_EQ(isRefused, log.lines.size() == 1);
            // A spoiled chooseRoom can still be accepted, and a match that begins would change the
            // account under the next requests.
            ana->Ask("matchmakingLeave"); // before a table opens
        }
    }
    // Here the whole message is wrong and not just a member. Each must leave something in the log,
    // and the line has to stay open, as the next question shows.
    for (const char* text :
         {"", "[]", "7", "{", "{}", R"({"msg":7,"msgId":"x"})", R"({"msg":"profile","token":[]})"}) {
        const LogLines log;
        ana->main->Send(text);
        Wait(0.1);
        EXPECT_FALSE(log.lines.empty()) << text;
        EXPECT_EQ(Ask(*ana, "profile")["userId"].Text(), ana->id);
    }
}

TEST_F(GameServerTest, nobody_can_fill_its_memory) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // 65,536 characters are just allowed. They are no request, but the line survives them; a
    // single one more and the server closes it.
    const std::string longest(64 << 10, ' ');
    ana->main->Send(longest);
    EXPECT_EQ(Ask(*ana, "profile")["userId"].Text(), ana->id);
    ana->main->Send(longest + ' ');
    EXPECT_TRUE(WaitUntil(5, [&] { return ana->isMainClosed; }));

    // The server takes no uploads, so even a tiny body is refused.
    const HttpResult upload = Http::Post(server->Address() + "/init", "{}");
    EXPECT_TRUE(WaitUntil(5, [&] { return upload.IsDone(); }));
    EXPECT_FALSE(upload.Value().IsOk());
}

TEST_F(GameServerTest, tests_can_make_it_misbehave) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // The rubbish goes out along with the answers, and the player must still find the right one.
    server->menuMischief.rubbish = "{";
    EXPECT_EQ(Ask(*ana, "profile")["userId"].Text(), ana->id);
    // Setting the whole struct puts all other members back to their defaults, so the rubbish ends
    // here.
    server->menuMischief = {.delay = 2};
    const int slow = ana->Ask("profile");
    // After 1.5 of the 2 seconds there must be no reply yet; one second later it has come.
    Wait(1.5);
    EXPECT_TRUE(ana->ReplyTo(slow).IsMissing());
    Wait(1);
    EXPECT_FALSE(ana->ReplyTo(slow).IsMissing());

    server->menuMischief = {.isOutOfOrder = true};
    const int one = ana->Ask("profile");
    const int two = ana->Ask("rooms");
    Wait(0.2);
    // The two newest replies: the later question is answered first. The iterator is good only
    // until another reply arrives, so nothing may wait between here and the checks.
    const auto last = ana->replies.end();
    EXPECT_EQ((last - 2)->operator[]("msgId").Whole(), two);
    EXPECT_EQ((last - 1)->operator[]("msgId").Whole(), one);

    // Ends the mischief before maintenance is tried, so that the news comes in its usual way.
    server->menuMischief = {};
    server->SetMaintenance(true);
    EXPECT_TRUE(WaitUntil(1, [&] { return ana->pushes.back()["isMaintenance"].Truth(); }));
    EXPECT_TRUE(GetJson("/init?version=1")["isMaintenance"].Truth());
    // Closed from the server's side this time, which the player has to notice.
    server->LinesOf(ana->id)[0]->Close("test");
    EXPECT_TRUE(WaitUntil(1, [&] { return ana->isMainClosed; }));
}

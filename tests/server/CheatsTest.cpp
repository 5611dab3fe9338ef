// Eve's game says whatever brings her most. Ana plays beside her.
#include "engine/services/DesktopAdvertising.h"
#include "engine/store/Files.h"
#include "game/core/AllClasses.h"
#include "game/data/PromotionData.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/config/ScriptableConfig.h"
#include "game/data/goods/AdRewardItem.h"
#include "game/data/goods/StoreBuyableItemUtility.h"
#include "tests/LogLines.h"
#include "tests/server/ServerTest.h"

#include <gmock/gmock.h>
#include <pugixml.hpp>

namespace {

// Holds what one winThing request asks for. Equality compares all three members, so the same
// amount for another reason counts as another prize when the first test skips duplicates.
struct Claim {
    std::string type;
    std::string reason;
    std::int64_t amount = 0;

    bool operator==(const Claim&) const = default;
};

class CheatsTest : public ServerTest {
protected:
    // The server of the base fixture gives way to one that gets nothing but a data folder, so
    // every other setting keeps its default. On such a server a claim with the reason "debug" is
    // refused, as GameServerTest checks.
    CheatsTest() {
        Stop();
        server = Make<GameServer>(GameServerSettings{.data = folder.path / "strict"});
        SetDate(0);
    }

    static void SetDate(int days) {
        using namespace std::chrono;
        // Noon leaves twelve hours on either side, so a test can add minutes without crossing
        // midnight. Day 0 is Wednesday 18 March 2026 and day -1 the Tuesday before. Steps of seven
        // days stay on a Wednesday.
        Clock::SetUtc(sys_days{year{2026} / 3 / 18} + std::chrono::days(days) + hours(12)); // without a bonus
    }
    // True only for code 0, which the server also gives when a claim with a known id comes again.
    // So true does not prove that the balance grew; tests that care compare the chips as well.
    bool Take(ScriptedPlayer& player, const Claim& claim, const std::string& id) {
        const Json body = Json::Object()
                              .Add("type", claim.type)
                              .Add("amount", claim.amount)
                              .Add("reason", claim.reason)
                              .Add("id", id);
        return Ask(player, "winThing", body)["code"].Whole(-1) == 0;
    }
    // Numbers each claim anew, so that the server cannot take it for a repetition of an earlier
    // one. Tests that want a repetition give an id of their own, such as "early".
    bool Take(ScriptedPlayer& player, const Claim& claim) {
        return Take(player, claim, std::to_string(++lastId));
    }
    // True as long as there was a token to spend, which lets a loop spend until none is left.
    static bool SpendToken(ScriptedPlayer& player) {
        return Ask(player, "spendToken", Json::Object().Add("amount", 1))["code"].Whole(-1) == 0;
    }
    // Asks for a fresh profile each time. Any type other than chips and gold bones reads the
    // tokens, so do not pass "xp" or "avatar" here.
    static std::int64_t BalanceOf(ScriptedPlayer& player, std::string_view type) {
        const char* member = type == "dominoChips" ? "dominoChipsAmount"
                             : type == "goldBones" ? "goldBonesAmount"
                                                   : "tokens";
        return Ask(player, "profile")[member].Whole();
    }

private:
    int lastId = 0;
};

// --- All that the game shows to its players as a prize

void AddPrizesOf(const char* view, const char* reason, std::vector<Claim>& prizes) {
    // From the names in the views to those in claims. A name that is not in this table makes at()
    // throw, so a new kind of prize cannot slip past the test unnoticed.
    const std::map<std::string, std::string> types = {
        {"Chips", "dominoChips"}, {"GoldBone", "goldBones"}, {"Token", "token"}};
    pugi::xml_document document;
    // ASSERT_TRUE returns from this function only, which is why it has to be void. The test goes
    // on with the prizes of the other views, but is marked as failed.
    ASSERT_TRUE(document.load_file((Files::ResourceFolder() / "views/minigames" / view).c_str()));
    for (const pugi::xpath_node& found :
         document.select_nodes("//prizes/p | //prizesB/p | //c[@toAchieve]")) {
        // A prize without a type is one of chips, and "None" marks a field that wins nothing.
        const std::string type = found.node().attribute("type").as_string("Chips");
        if (type != "None")
            prizes.push_back({types.at(type), reason, found.node().attribute("amount").as_int()});
    }
}

// Gathers the claims from the views and from the remote config, the same sources that the game
// shows them from. The list may hold a prize more than once, for example a scratcher amount that
// stands in both places; the test drops the duplicates.
std::vector<Claim> AllPrizes() {
    std::vector<Claim> prizes;
    AddPrizesOf("SpinwheelWindow.xml", "spinwheel", prizes);
    AddPrizesOf("HiLo.xml", "hilo", prizes);
    AddPrizesOf("Scratcher.xml", "scratcher", prizes);

    AddAllClasses();
    RemoteConfigData config;
    config.Update(*ScriptableConfig::Load("RemoteConfig"));
    for (const auto& prize : config.ScratcherItems)
        prizes.push_back({"dominoChips", "scratcher", prize.amount});
    std::vector<BeforeMatchmakingSpinwheelViewConfig> wheels;
    // This member of the config is itself JSON text, as are the two read below, and has to be
    // parsed once more.
    Json::Read(config.BeforeMatchConfig, wheels);
    for (const auto& wheel : wheels) {
        for (const auto& prize : wheel.items)
            prizes.push_back({std::string(StoreBuyableItemUtility::ToString(prize.type)),
                              "beforeMatchmakingSpinwheel", prize.amount});
    }
    RouletteFreeChipsConfig roulette;
    Json::Read(config.RouletteFreeChipsConfig, roulette);
    for (const auto& prize : roulette.items)
        prizes.push_back({"dominoChips", "freeChipsRouletteView", prize.amount});
    for (const int chips : PromotionData::RewardChipsB) prizes.push_back({"dominoChips", "ad", chips - 200});
    std::vector<AdRewardItem> videos;
    Json::Parse(config.RewardConfig)["ConfigDataField"]["Items"].To(videos);
    for (const AdRewardItem& video : videos) {
        // One video can bring chips and tokens; that makes two claims, each checked on its own.
        if (video.chipsCount > 0) prizes.push_back({"dominoChips", "ad", video.chipsCount});
        if (video.tokensCount > 0) prizes.push_back({"token", "ad", video.tokensCount});
    }
    return prizes;
}

}

TEST_F(CheatsTest, every_prize_that_the_game_shows_is_paid_in_full) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    std::vector<Claim> paid;
    for (const Claim& prize : AllPrizes()) {
        if (std::ranges::find(paid, prize) != paid.end()) continue;
        SCOPED_TRACE(testing::Message() << prize.amount << " " << prize.type << " " << prize.reason);
        // Each distinct prize gets a week of its own: the first is claimed on 18 March, the second
        // on 25 March, and so on. This gives every claim a new day's bounds and keeps the weekday
        // without a bonus, so the gain must be exactly the amount.
        SetDate(7 * static_cast<int>(paid.size()));
        SpendToken(*ana); // the free one of the day
        // Read after the token is spent, or the spent token could be missing from the gain of a
        // token prize.
        const std::int64_t before = BalanceOf(*ana, prize.type);
        EXPECT_TRUE(Take(*ana, prize));
        EXPECT_EQ(BalanceOf(*ana, prize.type) - before, prize.amount);
        paid.push_back(prize);
    }
    // Without this the test would also pass if the views and the config yielded no prizes at all.
    EXPECT_GT(paid.size(), 40);
}

TEST_F(CheatsTest, a_day_of_claims_brings_no_more_than_an_eager_player_wins) {
    // Eve registers a day before she claims. A guest of this very moment is paid for no videos
    // yet, as the next test shows, and the bounds of a full day would not be put to the test.
    SetDate(-1);
    const Own<ScriptedPlayer> eve = Guest("Eve");
    SetDate(0);
    for (const char* reason :
         {"ad", "spinwheel", "premiumSpin", "hilo", "scratcher", "onlineGame", "offlineGame", "tutorial",
          "store", "newLevel", "beforeMatchmakingSpinwheel", "debug", "freeChipsRouletteView",
          "matchResultRefund", "apologizesPushNotifications"}) {
        for (const char* type : {"token", "dominoChips", "goldBones", "xp", "avatar", "bone", "chatpack"}) {
            // Up to a hundred claims for each pair of reason and type, until the first refusal. A
            // million each is far above what any reason should pay, so what she gets is the bound
            // itself.
            for (int i = 0; i < 100; ++i) {
                // Spends all tokens before each claim, also those just won, because a spent token
                // is what entitles her to the prize of a small game.
                while (SpendToken(*eve)) {
                }
                if (!Take(*eve, {type, reason, 1'000'000}, "")) break;
            }
        }
    }
    const Json profile = Ask(*eve, "profile");
    // All claims of the day together must stay below the amount of a single one.
    EXPECT_LT(profile["dominoChipsAmount"].Whole(), 1'000'000);
    EXPECT_LT(profile["goldBonesAmount"].Whole(), 120);
    EXPECT_LT(profile["level"].Whole(), 20);
    // The one avatar is that with which she began.
    EXPECT_EQ(profile["avatars"].Elements().size(), 1);
}

// Or she would register one guest after the other, and have the videos of a day from each at once.
TEST_F(CheatsTest, a_new_player_is_paid_for_no_more_videos_than_can_have_ended) {
    const Own<ScriptedPlayer> eve = Guest("Eve");
    // Claims until the server refuses and tells how many were paid. Each claim has a new id, so
    // none is answered as a repetition.
    const auto claimMany = [&] {
        int paid = 0;
        while (Take(*eve, {"dominoChips", "beforeMatchmakingSpinwheel", 25'000})) ++paid;
        return paid;
    };
    // She has only just registered, so not even one video can have come to its end.
    EXPECT_EQ(claimMany(), 0);
    // As long as eight videos take, by the value that the game itself uses. The test follows if
    // that value changes.
    const float seconds = 8 * DesktopAdvertising().secondsOnScreen;
    Clock::SetUtc(Clock::UtcNow() + std::chrono::seconds(static_cast<int>(seconds)));
    EXPECT_EQ(claimMany(), 8);
    // A clock set back must not open a new allowance at once, nor block her for the 300 days until
    // the old date returns.
    SetDate(-300); // the server's clock was wrong until now
    EXPECT_EQ(claimMany(), 0);
    Clock::SetUtc(Clock::UtcNow() + std::chrono::seconds(static_cast<int>(seconds)));
    // Time for eight more has passed, but only two are paid: with the eight from before the jump
    // that makes ten, so the earlier ones still count.
    EXPECT_EQ(claimMany(), 2) << "a day brings no more";
}

TEST_F(CheatsTest, a_small_game_pays_once_for_a_token_or_a_won_match) {
    const Own<ScriptedPlayer> eve = Guest("Eve");
    const Claim prize{"dominoChips", "hilo", 5'000};
    // No token is spent yet, so the claim is refused. The refusal must not use up the id, since
    // the same claim is paid two steps later.
    EXPECT_FALSE(Take(*eve, prize, "early"));
    EXPECT_TRUE(SpendToken(*eve));
    EXPECT_TRUE(Take(*eve, prize, "early")) << "it comes again";
    // Answered with success but not paid again, as the sum below shows. The claim with the id
    // "late" is new and finds no spent token.
    EXPECT_TRUE(Take(*eve, prize, "early"));
    EXPECT_FALSE(Take(*eve, prize, "late"));
    // A guest begins with 250 chips.
    EXPECT_EQ(Chips(*eve), 250 + 5'000);

    Choose(*eve, roomForTwo);
    ASSERT_TRUE(WaitUntil(3000, [&] { return eve->HasHeard("matchEnd"); }));
    const bool hasWon = eve->Heard("matchEnd")["winnerId"].Text() == eve->id;
    // Who wins the match is not fixed, so the test compares with the result: a win entitles her to
    // one more prize, a loss does not.
    EXPECT_EQ(Take(*eve, {"dominoChips", "scratcher", 5'000}, "card"), hasWon);
}

TEST_F(CheatsTest, the_bonus_points_between_rounds_are_for_who_plays_with_bots) {
    // In the first pass Ana has an account but stays away, and a bot takes the second seat. In the
    // second pass both sit at the table and the same request must be refused.
    for (const int people : {1, 2}) {
        const Own<ScriptedPlayer> eve = Guest("Eve"), ana = Guest("Ana");
        Choose(*eve, roomForTwo);
        if (people == 2) Choose(*ana, roomForTwo);
        // Either the first round has been decided or the whole match, should one round have been
        // enough.
        ASSERT_TRUE(WaitUntil(
            3000, [&] { return !eve->match.roundWinnerId.empty() || !eve->match.gameWinnerId.empty(); }));
        EXPECT_EQ(eve->match.RealPlayerCount(), people);
        const Json reply = AskGame(*eve, "addPoints", Json::Object().Add("pointsAmount", 10));
        EXPECT_EQ(reply["code"].Whole(-1), people == 1 ? 0 : 1);
    }
}

// Whose token was spent before the server counted them.
TEST_F(CheatsTest, a_prize_from_before_games_were_counted_is_paid) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    // Brings 600 chips, which must still be there at the end. This shows that the changed account
    // was read and not replaced by a new one.
    Ask(*ana, "collectNow");
    Stop();
    {
        // The server is stopped and the store lives only in this block, so that it is closed again
        // before the next server opens the same folder.
        ServerStore store(folder.path / "strict");
        std::string account = std::get<std::string>(*store.accounts.Find(ana->id));
        // Matches only a count of zero that another member follows. If the format of accounts
        // changes, the next line ends the test before erase is given a position that does not
        // exist.
        const std::string counted = R"("smallGames":0,)";
        ASSERT_NE(account.find(counted), std::string::npos);
        store.accounts.Set(ana->id, account.erase(account.find(counted), counted.size()));
    }
    Frames::Run(0.05);
    server = Make<GameServer>(GameServerSettings{.data = folder.path / "strict"});
    const Own<ScriptedPlayer> again = Make<ScriptedPlayer>(server->Address());
    // Takes over id and token instead of registering, so the new server has to read the account
    // from the folder.
    again->id = ana->id;
    again->token = ana->token;
    again->OpenMain();
    ASSERT_TRUE(WaitUntil(5, [&] { return again->main->IsOpen(); }));
    // No token is spent here. With a count of zero the same claim would be refused, as in the test
    // of the small games.
    EXPECT_TRUE(Take(*again, {"dominoChips", "hilo", 5'000}));
    EXPECT_EQ(Chips(*again), 250 + 600 + 5'000);
}

// On a journey without a line, or while the server could not be reached.
TEST_F(CheatsTest, what_a_phone_has_kept_for_days_is_paid) {
    const Own<ScriptedPlayer> ana = Guest("Ana");
    EXPECT_TRUE(Take(*ana, {"dominoChips", "offlineGame", 100}));
    SetDate(20);
    // Far more than a single day allows: GameServerTest is refused even 100 chips after two such
    // claims of 10,000. Twenty days without claims have to add up.
    EXPECT_TRUE(Take(*ana, {"dominoChips", "offlineGame", 90'000}));
    EXPECT_EQ(Chips(*ana), 250 + 100 + 90'000);

    constexpr int videos = 60;
    std::int64_t paid = 0;
    for (int day = 20; day < 24; ++day) {
        SetDate(day);
        paid = 0;
        // Each day the phone sends all sixty again under the same ids. Those already paid are
        // confirmed without a second payment, and the rest move up until the day's bound. The
        // count starts anew each day, so at the end it tells whether all are settled on the last
        // one.
        for (int video = 0; video < videos; ++video)
            paid += Take(*ana, {"dominoChips", "ad", 9'400}, fmt::format("video {}", video));
    }
    EXPECT_EQ(paid, videos);
    // At least, because on some weekdays a video brings a bonus on top.
    EXPECT_GE(Chips(*ana), 250 + 100 + 90'000 + videos * 9'400);
}

TEST_F(CheatsTest, wins_that_nobody_has_seen_bring_twenty_million_a_day_at_most) {
    const LogLines log;
    Restart(); // for developers, who have the stakes
    const Own<ScriptedPlayer> eve = Guest("Eve");
    EXPECT_TRUE(Take(*eve, {"dominoChips", "debug", 5'000'000}));
    const std::int64_t start = Chips(*eve);
    // Gives the id of the opened room, or an empty text if the server refuses it.
    const auto open = [&](const char* room) {
        const HttpResult reply = Http::Get(
            fmt::format("{}/v1/start-room?templateId={}&token={}", server->Address(), room, eve->token));
        WaitUntil(5, [&] { return reply.IsDone(); });
        return Json::Parse(reply.Value().text)["roomId"].Text();
    };
    // Gives what she has gained since the start, not in this call alone, so the sums below build
    // on each other.
    const auto winFor = [&](int matches) {
        for (int i = 0; i < matches; ++i) {
            const std::string room = open("the-vault-4");
            // Time has to pass between opening and winning, or the match would count as lost.
            Clock::SetUtc(Clock::UtcNow() + std::chrono::seconds(12));
            const HttpResult reply = Http::Get(
                fmt::format("{}/v1/save-room-result?roomId={}&isWinner=true", server->Address(), room));
            WaitUntil(5, [&] { return reply.IsDone(); });
        }
        return Chips(*eve) - start;
    };
    EXPECT_EQ(open("under-the-sea-2"), "") << "the menu offers none of the dearer rooms";
    EXPECT_EQ(winFor(1), 900'000 - 250'000);
    // 35 wins of 650,000 would make 22,750,000. Thirty make 19,500,000, so the 31st reaches the
    // bound and the others add nothing.
    EXPECT_EQ(winFor(34), 20'000'000);
    const auto namesHer = [&](const std::string& line) { return line.find(eve->id) != std::string::npos; };
    // Several wins go beyond the bound, but the log names her only once and does not fill with
    // them.
    EXPECT_EQ(std::ranges::count_if(log.lines, namesHer), 1);
    SetDate(1);
    EXPECT_EQ(winFor(1), 20'000'000 + 650'000);
}

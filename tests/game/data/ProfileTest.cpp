/*
 * Checks how the text of a profile becomes the records of the player, and what the records then do
 * with it. One parser takes the player's own profile and the other takes that of somebody else;
 * the user key tells them apart, and a refused text must leave the records as they were. Accepted
 * values are stored, so that LoadOffline can bring them back after a restart. The later tests work
 * on the records directly: deleting, paying, the free token and the length of names.
 */
#include "engine/App.h"
#include "engine/store/Preferences.h"
#include "game/data/player/ProfileInfoStringParser.h"
#include "game/shelf/net/messages/AnotherProfileInfoStringParser.h"
#include "tests/LogLines.h"
#include "tests/game/data/PlayersPhone.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace {

using namespace std::chrono_literals;
using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using testing::Pair;
using testing::UnorderedElementsAre;

// Some numbers lie at the limits on purpose. The chips are above the largest signed 64-bit number,
// about 9.2 quintillion, but still fit an unsigned one. The achievement "many" is too large for 32
// bits and "odd" is no number at all.
const std::string profile = R"({"event":"profile","code":0,"token":"secret-1","userId":"u7","userKey":"k7",
    "settings":[{"a":1}],"firstName":"Ana","lastName":"Souza","dominoChipsAmount":18000000000000000000,
    "goldBonesAmount":12,"gamesAmount":{"wins":3,"losses":2,"forfeits":1,"total":6},"level":4,"xpAmount":950,
    "avatars":[{"_id":"own","url":"https://a.example/1.png","isActive":true}],"nextCollectNowIn":60.5,
    "rings":[{"id":"r1","gamesTotal":5,"gamesWon":2}],"activeCharm":{"id":"r1","gamesTotal":5,"gamesWon":2},
    "activeBone":"b1","chatpacks":["c1","c2"],"bones":["b1"],"tokens":2,"freeToken":true,"country":"BR",
    "achievements":{"facebookSignin":1,"sevenInARow":3,"odd":"x","many":5000000000},"version":"0","starterPack":1.5,
    "isTutorialPassed":true,"roomId":"room-9","templateId":"t9","tutorialsPassed":["allfive","block"],
    "vip":true})";

// The value is read as JSON, so a text has to bring its own quotation marks.
std::string With(std::string_view member, std::string_view value) {
    Json changed = Json::Parse(profile);
    changed.Set(member, Json::Parse(value));
    return changed.Print();
}

// Stands in for the parts of the game that listen: one method notes the player's own chips, the
// other collects the first names from other profiles.
struct Listener : Host {
    void Hear(const UserData& user) { chips = user.dominoChipsAmount; }
    void HearAnother(const ProfileInfoServer& other) { names.push_back(other.firstName); }

    std::uint64_t chips = 0;
    std::vector<std::string> names;
};

// Used after parsing, after loading offline and after a refused profile, so all three have to end
// in exactly the same records.
void ExpectAna(DataService& data) {
    EXPECT_EQ(data.User().ServerToken(), "secret-1");
    EXPECT_EQ(data.User().userId, "u7");
    EXPECT_EQ(data.User().dominoChipsAmount, 18'000'000'000'000'000'000u);
    EXPECT_EQ(data.User().GoldBonesAmount(), 12);
    EXPECT_EQ(data.User().TokensAmount(), 2);
    EXPECT_EQ(data.User().gamesAmount.total, 6);
    EXPECT_EQ(data.User().StarterPack(), 1.5f);
    EXPECT_EQ(data.User().roomId, "room-9");
    EXPECT_TRUE(data.User().vip);
    // An achievement whose value cannot be read is kept with -1 and does not make the whole
    // profile fail.
    EXPECT_THAT(data.User().achievements,
                UnorderedElementsAre(Pair("facebookSignin", 1), Pair("sevenInARow", 3), Pair("odd", -1),
                                     Pair("many", -1)));
    EXPECT_EQ(data.Player().firstName, "Ana");
    EXPECT_EQ(data.Player().Level(), 4);
    EXPECT_EQ(data.Player().avatars.at(0).url, "https://a.example/1.png");
    EXPECT_EQ(data.Player().rings.at(0).gamesWon, 2);
    EXPECT_EQ(data.Player().activeCharm.id, "r1");
    EXPECT_THAT(data.Player().chatpacks, testing::ElementsAre("c1", "c2"));
    EXPECT_TRUE(data.Tutorial().IsTutorialPassed());
}

}

TEST(Profile, fills_the_records_and_is_there_again_when_the_game_starts_without_a_server) {
    PlayersPhone phone;
    Listener listener;
    phone.data->User().OnUpdated.Add(&listener, &Listener::Hear);
    ASSERT_TRUE(ProfileInfoStringParser(*phone.data).TryParse(profile));
    ExpectAna(*phone.data);
    EXPECT_EQ(listener.chips, phone.data->User().dominoChipsAmount);
    EXPECT_TRUE(phone.data->User().IsFacebookSignIn());
    // The profile itself says version "0", and this must not replace the version of the running
    // game.
    EXPECT_EQ(phone.data->User().version, App::Version());
    // The list of passed tutorials names "allfive" and "block", so the one for the draw game stays
    // open.
    EXPECT_TRUE(phone.data->Tutorial().IsAllFiveTutorialPassed);
    EXPECT_FALSE(phone.data->Tutorial().IsDrawTutorialPassed);

    phone.Restart();
    EXPECT_EQ(phone.data->User().ServerToken(), "") << "loaded only when it is needed";
    // Listens from here on, so that the loading below is covered: the token must not get into the
    // log.
    const LogLines log;
    EXPECT_EQ(phone.data->User().LoadOffline(), "secret-1");
    phone.data->Player().LoadOffline();
    ExpectAna(*phone.data);
    EXPECT_THAT(log.lines, Not(Contains(HasSubstr("secret-1"))));
}

TEST(Profile, with_a_number_that_cannot_be_changes_nothing) {
    PlayersPhone phone;
    Listener listener;
    phone.network->OnAnotherProfileUpdated.Add(&listener, &Listener::HearAnother);
    ASSERT_TRUE(ProfileInfoStringParser(*phone.data).TryParse(profile));
    for (const char* number : {"goldBonesAmount", "tokens", "starterPack", "level", "xpAmount"}) {
        Json bad = Json::Parse(With(number, "-1"));
        // These values are good in themselves. If the parser wrote anything before it had checked
        // every number, one of them would show up in ExpectAna.
        bad.Set("firstName", "Bea").Set("dominoChipsAmount", 5).Set("userId", "other");
        const LogLines log;
        EXPECT_FALSE(ProfileInfoStringParser(*phone.data).TryParse(bad.Print()));
        // The log has to name the member that was wrong, or nobody could tell which of the many
        // numbers it was.
        EXPECT_THAT(log.lines, Contains(HasSubstr(number)));
        EXPECT_FALSE(AnotherProfileInfoStringParser(*phone.network).TryParse(bad.Print()));
        ExpectAna(*phone.data);
    }
    EXPECT_THAT(listener.names, IsEmpty()) << "nobody else's profile has a user key";
}

TEST(Profile, without_a_user_key_is_another_players) {
    PlayersPhone phone;
    Listener listener;
    phone.network->OnAnotherProfileUpdated.Add(&listener, &Listener::HearAnother);
    // Everything but the user key stays as it was, so the key alone decides which parser accepts
    // the text.
    const std::string other = With("userKey", R"("")");
    EXPECT_FALSE(ProfileInfoStringParser(*phone.data).TryParse(other));
    EXPECT_EQ(phone.data->Player().firstName, "");
    EXPECT_TRUE(AnotherProfileInfoStringParser(*phone.network).TryParse(other));
    EXPECT_THAT(listener.names, testing::ElementsAre("Ana"));
    // "[]" and "7" are valid JSON but no objects, so being readable is not enough for either
    // parser.
    for (const char* text : {"", "[]", "<html>", "7"}) {
        EXPECT_FALSE(ProfileInfoStringParser(*phone.data).TryParse(text)) << text;
        EXPECT_FALSE(AnotherProfileInfoStringParser(*phone.network).TryParse(text)) << text;
    }
}

TEST(Profile, that_is_short_leaves_no_old_values_behind) {
    PlayersPhone phone;
    ASSERT_TRUE(ProfileInfoStringParser(*phone.data).TryParse(profile));
    // A member that is not sent goes back to its empty value instead of keeping the old one. The
    // passed tutorials are the exception: a list can add to them but its absence takes nothing
    // away.
    ASSERT_TRUE(ProfileInfoStringParser(*phone.data).TryParse(R"({"userKey":"k7"})"));
    EXPECT_EQ(phone.data->User().gamesAmount.total, 0);
    EXPECT_THAT(phone.data->User().achievements, IsEmpty());
    EXPECT_THAT(phone.data->Player().avatars, IsEmpty());
    EXPECT_EQ(phone.data->Player().activeCharm.id, "");
    EXPECT_TRUE(phone.data->Tutorial().IsAllFiveTutorialPassed) << "an empty list tells nothing";
}

TEST(User, who_deletes_his_progress_keeps_only_the_day_on_which_he_came) {
    PlayersPhone phone;
    ASSERT_TRUE(ProfileInfoStringParser(*phone.data).TryParse(profile));
    const Clock::Utc came = phone.data->User().RegistrationDate();
    // Set beforehand, so that the false expected below is the work of Reset and not merely the
    // first value.
    phone.data->User().SetAlreadyRegistered(true);
    Clock::SetUtc(Clock::UtcNow() + 100h);
    phone.data->User().Reset();
    phone.data->Player().Reset();
    // Looked at twice, right after the reset and again after a restart. Values that were cleared
    // only in memory would come back from storage.
    for (int start = 0; start < 2; ++start) {
        phone.data->User().LoadOffline();
        phone.data->Player().LoadOffline();
        EXPECT_EQ(phone.data->User().ServerToken(), "");
        EXPECT_EQ(phone.data->User().dominoChipsAmount, 0u);
        EXPECT_EQ(phone.data->Player().firstName, "");
        EXPECT_FALSE(phone.data->User().AlreadyRegistered());
        EXPECT_LT(came - phone.data->User().RegistrationDate(), 1s);
        phone.Restart();
    }
}

TEST(User, has_the_token_of_an_earlier_version_of_the_game) {
    PlayersPhone phone;
    // Written straight into the preferences, in the form that the earlier version left there: the
    // token is inside the JSON text.
    Preferences::SetText("profileInfoLast", R"({"token":"old-token","userId":"u1"})");
    phone.data->User().LoadOffline();
    EXPECT_EQ(phone.data->User().ServerToken(), "old-token");

    // Once a token has been set for offline use, it is the one that loading returns, and no longer
    // the one from the old text.
    phone.data->User().SetServerTokenForOffline("guest-token");
    phone.data->User().LoadOffline();
    EXPECT_EQ(phone.data->User().ServerToken(), "guest-token");
}

TEST(User, can_pay_with_what_he_has) {
    PlayersPhone phone;
    UserData& user = phone.data->User();
    // More than 32 bits can hold, while the price is an int, so the comparison has to be made in
    // the wider type.
    user.dominoChipsAmount = 5'000'000'000;
    user.SetGoldBonesAmount(3);
    const struct {
        CurrencyType type;
        int count;
        bool hasIt;
    } cases[] = {
        {CurrencyType::DominoChips, 2'000'000'000, true},
        {CurrencyType::DominoChips, -1, false},
        {CurrencyType::GoldBone, 3, true},
        {CurrencyType::GoldBone, 4, false},
        {CurrencyType::GoldBone, -1, true},
        {CurrencyType::Token, 0, true},
        {CurrencyType::Token, 1, false},
        {CurrencyType::GoldBoneStore, 0, false},
    };
    for (const auto& [type, count, hasIt] : cases) {
        EXPECT_EQ(user.CheckMoney(type, count), hasIt) << static_cast<int>(type) << " " << count;
    }
    // The amount is checked before it is stored: the exception leaves the 3 in place.
    EXPECT_THROW(user.SetGoldBonesAmount(-1), std::domain_error);
    EXPECT_EQ(user.GoldBonesAmount(), 3);
}

TEST(User, is_shown_a_free_token_once_a_day_and_told_when_the_next_one_comes) {
    PlayersPhone phone;
    UserData& user = phone.data->User();
    const auto newYearsEve = std::chrono::sys_days(std::chrono::year(2026) / 12 / 31);
    Clock::SetUtc(newYearsEve + 23h);
    // Asking uses up the day even when the answer is no, which is why the token that arrives next
    // is not shown until tomorrow.
    EXPECT_FALSE(user.ShowFreeToken()) << "none is waiting";
    user.freeToken = true;
    EXPECT_FALSE(user.ShowFreeToken()) << "the day's question was asked";
    // By UTC it is 01:00 on 1 January, while in São Paulo it is still 22:00 on 31 December. The
    // token is shown, so the day is counted by UTC.
    Clock::SetUtc(newYearsEve + 25h);
    EXPECT_TRUE(user.ShowFreeToken());
    EXPECT_FALSE(user.ShowFreeToken());

    user.lastFreeTokenIssuedAt =
        std::chrono::floor<std::chrono::seconds>(Clock::UtcNow()).time_since_epoch().count();
    // The next token comes 24 hours and 3 seconds after the last one.
    EXPECT_NEAR(std::chrono::duration<double>(user.TimeToNextFreeToken()).count(), 24 * 3600 + 3, 0.1);
    // Adding a day to the largest number would overflow. The time left must still come out as a
    // long wait and not as one that is over.
    user.lastFreeTokenIssuedAt = std::numeric_limits<std::int64_t>::max();
    EXPECT_GT(user.TimeToNextFreeToken(), 24h);

    Clock::SetZone("America/New_York"); // where summer time begins in that night
    // The token was issued at 20:00 on 7 March in New York. After 23 hours the clocks there show
    // 20:00 again, because an hour was skipped. A count by the wall clock would leave 3 seconds,
    // but real time leaves an hour and 3 seconds.
    const auto evening = std::chrono::sys_days(std::chrono::year(2026) / 3 / 8) + 1h;
    user.lastFreeTokenIssuedAt = std::chrono::sys_seconds(evening).time_since_epoch().count();
    Clock::SetUtc(evening + 23h);
    EXPECT_NEAR(std::chrono::duration<double>(user.TimeToNextFreeToken()).count(), 3600 + 3, 0.1);
    Clock::SetZone("");
}

TEST(Player, is_shown_by_a_name_that_fits) {
    const struct {
        const char* first;
        const char* last;
        std::size_t length;
        const char* shown;
    } cases[] = {
        {"Alexandra", "Souza", 14, "Alexandra Souza"},
        {"Alexandra", "Souza", 13, "Alexandra S."},
        {"Maximilian", "", 5, "Ma..."},
        {"Ana", "", 5, "Ana"},
        {"", "Lee", 2, " L."},
        {"", "Lee", 3, " Lee"},
        {"João", "Ção", 7, "João Ção"},
        {"João", "Ção", 6, "João Ç."},
        {"ÇÇÇÇÇÇ", "x", 5, "ÇÇ..."},
    };
    for (const auto& [first, last, length, shown] : cases) {
        EXPECT_EQ(PlayerData::FullName(first, last, length), shown);
    }
    EXPECT_EQ(PlayerData::FullName("João", "Ção"), "João Ção");
}

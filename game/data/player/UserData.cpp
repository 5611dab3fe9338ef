/*
 * Holds the player's balances, account keys, achievements and free-token state, and keeps them on
 * the device. A profile enters through SetValues, and its achievements follow through
 * FillAchievements, which reads the raw message. LoadOffline restores the saved record, with a
 * fallback for a token from an older format. The registration date has a store of its own, and the
 * day of the last free-token question lies in Preferences, so neither goes with Reset.
 */
#include "game/data/player/UserData.h"

#include "engine/App.h"
#include "engine/store/Preferences.h"
#include "engine/text/Log.h"
#include "game/basics/SerializableDateTime.h"
#include "game/basics/VersionUtility.h"

#include <algorithm>
#include <stdexcept>

using namespace std::chrono_literals;

namespace {

// What earlier versions of the game kept of the profile, in the clear.
constexpr std::string_view oldProfile = "profileInfoLast";
constexpr std::string_view lastQuestionForFreeToken = "showFreeToken";
constexpr std::string_view registration = "UserData-registration-data"; // not part of what Reset removes
constexpr std::string_view registrationDate = "registrationDate";
constexpr std::string_view facebookSignIn = "facebookSignin";

constexpr Clock::Ticks freeTokenPause = 24h + 3s;

// Some servers would count in milliseconds.
constexpr std::int64_t latestSecond = 253'402'300'799; // the end of the year 9999

template<class Number>
Number NotNegative(Number number) {
    // The setters call this before they assign, so a refused number leaves the old balance in
    // place.
    if (number < 0) throw std::domain_error("a balance cannot be negative");
    return number;
}

std::string DayOfYear(Clock::Utc now) {
    const auto today = std::chrono::floor<std::chrono::days>(now);
    // Days are counted in UTC from 1: 1 January gives "1" and 1 February "32".
    const std::chrono::sys_days newYear = std::chrono::year_month_day(today).year() / 1 / 1;
    return std::to_string((today - newYear).count() + 1);
}

// -1 for what is no whole number.
int CountOf(const Json& achievement) {
    int count = -1;
    FieldTypeOf<int>().parse(&count, achievement.Print());
    return count;
}

}

UserData::UserData() : version(App::Version()) {}

void UserData::SetServerToken(std::string_view token) {
    // Leaves early so that the log tells only of real changes.
    if (token == serverToken) return;
    Log::Info("## ServerToken {}", token.empty() ? "removed" : "changed");
    serverToken = token;
}
void UserData::SetGoldBonesAmount(int amount) {
    goldBonesAmount = NotNegative(amount);
}
void UserData::SetTokensAmount(int amount) {
    tokensAmount = NotNegative(amount);
}
void UserData::SetStarterPack(float value) {
    starterPack = NotNegative(value);
}

bool UserData::IsFacebookSignIn() const {
    Log::Info("Get FacebookSingIn {}", isFacebookSignIn);
    return isFacebookSignIn;
}
void UserData::SetFacebookSignIn(bool isSignedIn) {
    Log::Info("Set FacebookSingIn {}", isSignedIn);
    isFacebookSignIn = isSignedIn;
}

Clock::Utc UserData::RegistrationDate() const {
    // Without a stored date this answers with the present moment and does not store it, so two
    // calls would differ.
    return SecretValues(registration).Get(registrationDate, SerializableDateTime(Clock::UtcNow())).UtcValue();
}
void UserData::SetRegistrationDate(Clock::Utc date) {
    SecretValues(registration).Keep(registrationDate, SerializableDateTime(date));
}

bool UserData::IsRegisteredSince(int minorVersion) const {
    const std::vector<int> registered = VersionUtility::GetVersion(version);
    // Only the second part of the version is compared: with parts 2 and 10, a minorVersion of 9
    // gives true. A version with fewer than two parts gives false.
    return registered.size() > 1 && registered[1] >= minorVersion;
}

bool UserData::CheckMoney(CurrencyType type, int count) const {
    switch (type) {
    case CurrencyType::GoldBone: return goldBonesAmount >= count;
    // The chips are unsigned, so the count is cast for the comparison. A negative count becomes a
    // huge number and is refused.
    case CurrencyType::DominoChips: return dominoChipsAmount >= static_cast<std::uint64_t>(count);
    case CurrencyType::Token: return tokensAmount >= count;
    default: return false;
    }
}

bool UserData::ShowFreeToken() const {
    const std::string today = DayOfYear(Clock::UtcNow());
    // The old mark must be read before today's replaces it. Asking uses up the day: a second call
    // gives false, even if no free token was there at the first.
    const bool isFirstToday = Preferences::Text(lastQuestionForFreeToken) != today;
    Preferences::SetText(lastQuestionForFreeToken, today);
    return isFirstToday && freeToken;
}

Clock::Ticks UserData::TimeToNextFreeToken() const {
    const std::chrono::seconds issued(std::clamp<std::int64_t>(lastFreeTokenIssuedAt, 0, latestSecond));
    // A token issued 10 hours ago leaves 14 hours and 3 seconds. One issued 30 hours ago gives a
    // negative time, so the wait is over. The minimum holds the answer to one pause when the issue
    // time lies in the future.
    return std::min(Clock::Utc(issued) + freeTokenPause - Clock::UtcNow(), freeTokenPause);
}

void UserData::SetValues(const ProfileInfoServer& profile) {
    SetServerToken(profile.token);
    userId = profile.userId;
    userKey = profile.userKey;
    dominoChipsAmount = profile.dominoChipsAmount;
    SetGoldBonesAmount(profile.goldBonesAmount);
    gamesAmount = profile.gamesAmount;
    nextCollectNowIn = profile.nextCollectNowIn;
    SetTokensAmount(profile.tokens);
    rateUs = profile.rateUs;
    freeToken = profile.freeToken;
    country = profile.country;
    // Achievements of an earlier profile must not stay. FillAchievements brings the new ones only
    // after this method is done, so listeners of OnUpdated find the list empty here.
    achievements.clear();
    SetStarterPack(profile.starterPack);
    noAds = profile.noAds;
    hideBannerAds = profile.hideBannerAds;
    isGotApologizesTokens2022 = profile.isGotApologizesTokens2022;
    roomId = profile.roomId;
    templateId = profile.templateId;
    lastFreeTokenIssuedAt = profile.lastFreeTokenIssuedAt;
    // An empty version and "0" both count as unknown and are replaced by that of the running game.
    const bool isVersionKnown = !profile.version.empty() && profile.version != "0";
    version = isVersionKnown ? profile.version : std::string(App::Version());
    vip = profile.vip;
    // Set with the first profile that finds no date. Later profiles, and those after a Reset, keep
    // it.
    if (!SecretValues(registration).Has(registrationDate)) SetRegistrationDate(Clock::UtcNow());
    SaveOffline();
    OnUpdated.Raise(*this);
}

void UserData::FillAchievements(std::string_view resourceJson) {
    const Json profile = Json::Parse(resourceJson);
    for (const auto& [name, count] : profile["achievements"].Members()) achievements[name] = CountOf(count);
    SaveOffline();
    const auto facebook = achievements.find(facebookSignIn);
    // Only a count of 1 means signed in. Without the entry the flag stays as it was; it is not
    // among the stored Fields.
    if (facebook != achievements.end()) SetFacebookSignIn(facebook->second == 1);
}

void UserData::SaveOffline() {
    // The achievements are stored as two lists paired by position: a count of 1 for "a" and 3 for
    // "b" become the names a, b and the counts 1, 3.
    std::vector<std::string> names;
    std::vector<int> counts;
    for (const auto& [name, count] : achievements) {
        names.push_back(name);
        counts.push_back(count);
    }
    stored.Write(*this);
    stored.Set("achievementsKeys", names);
    stored.Set("achievementsValues", counts);
    stored.Set("registrationVersion", version);
    stored.Save();
}

const std::string& UserData::LoadOffline() {
    stored.Read(*this);
    // Must follow the read, since it acts only if that brought no token. Listeners are told last,
    // when token and achievements are both in place.
    ServerTokenFix();
    LoadAchivementsFromPreferences();
    OnUpdated.Raise(*this);
    return serverToken;
}

void UserData::ServerTokenFix() {
    if (!serverToken.empty() || !Preferences::Has(oldProfile)) return;
    // If the old profile has no token either, the token stays empty.
    SetServerToken(Json::Parse(Preferences::Text(oldProfile))["token"].Text());
}

void UserData::LoadAchivementsFromPreferences() {
    const auto names = stored.Get<std::vector<std::string>>("achievementsKeys");
    const auto counts = stored.Get<std::vector<int>>("achievementsValues");
    // Lists of different lengths cannot be paired, so the achievements in memory are then left
    // alone.
    if (names.empty() || names.size() != counts.size()) return;
    achievements.clear();
    for (std::size_t i = 0; i < names.size(); ++i) {
        if (!names[i].empty()) achievements[names[i]] = counts[i];
    }
}

// The registration date stays, until all secrets go.
void UserData::Reset() {
    for (std::string* text : {&serverToken, &userId, &userKey, &country, &roomId, &templateId}) text->clear();
    dominoChipsAmount = 0;
    goldBonesAmount = tokensAmount = 0;
    nextCollectNowIn = starterPack = 0;
    gamesAmount = {};
    achievements.clear();
    freeToken = rateUs = noAds = isGotApologizesTokens2022 = vip = false;
    version = App::Version();
    // The members are cleared above; this clears their saved copy, which LoadOffline would
    // otherwise bring back. OnUpdated is not raised.
    stored.RemoveAll();
    stored.Save();
}

// The names are those of the device's store, not the server's: "serverToken" here is "token" in
// the message, and "tokensAmount" is "tokens". SaveOffline adds the achievements separately.
void UserData::Fields(FieldList& f) {
    f("serverToken", serverToken);
    f("userId", userId);
    f("userKey", userKey);
    f("dominoChipsAmount", dominoChipsAmount);
    f("goldBonesAmount", goldBonesAmount);
    f("tokensAmount", tokensAmount);
    f("gamesAmount", gamesAmount);
    f("nextCollectNowIn", nextCollectNowIn);
    f("country", country);
    f("starterPack", starterPack);
    f("roomId", roomId);
    f("templateId", templateId);
    f("freeToken", freeToken);
    f("rateUs", rateUs);
    f("noAds", noAds);
    f("hideBannerAds", hideBannerAds);
    f("isGotApologizesTokens2022", isGotApologizesTokens2022);
    f("vip", vip);
}

/*
 * Works out what follows from a player's stored numbers: his level, his purses, how long he must
 * wait and what he has done today. Nothing here runs on a timer: times and days are compared with
 * the server's clock when somebody asks, so a day that is over simply reads as an empty one.
 * Credit finds a purse by its name in a table and keeps the amount within bounds. The Fields
 * methods hand the members by name to a FieldList.
 */
#include "server/PlayerAccount.h"

#include "engine/text/Letters.h"
#include "engine/text/Utf8.h"
#include "server/GameRooms.h"
#include "server/ServerTime.h"

#include <algorithm>

namespace {

constexpr int highestLevel = 99;
constexpr std::int64_t secondsBetweenFreeChips = 60 * 60;
constexpr int longestText = 60;                   // characters
constexpr std::int64_t fullPurse = 2'000'000'000; // games count in 32 bits

struct Currency {
    std::string_view name;
    std::int64_t PlayerAccount::*purse;
};
constexpr Currency currencies[] = {
    {"dominoChips", &PlayerAccount::chips},
    {"goldBones", &PlayerAccount::goldBones},
    {"token", &PlayerAccount::tokens},
    {"xp", &PlayerAccount::xp},
};

}

// An emoji can be several characters, of which all are shown or none.
std::string ShownText(std::string_view text) {
    std::string shown;
    std::size_t lastLetter = 0;
    Letters::Beginnings beginnings;
    std::size_t at = 0;
    for (int length = 0; at < text.size(); ++length) {
        const char32_t character = Utf8::Next(text, at);
        if (beginnings.Is(character)) lastLetter = shown.size();
        // This is the 61st character, so the text is cut where the letter that it belongs to
        // began. If an emoji takes characters 59 to 61, 58 stay; if a new letter begins here, all
        // 60 do. If no letter began after the start, the 60 stay as they are.
        if (length == longestText) return lastLetter > 0 ? shown.substr(0, lastLetter) : shown;
        Utf8::Append(shown, character);
    }
    return shown;
}

bool RingProgress::IsWon() const {
    return gamesWon >= GameRoom::winsForRing;
}

void RingProgress::Fields(FieldList& f) {
    f("id", id);
    f("gamesWon", gamesWon);
}

void PlayerDay::Fields(FieldList& f) {
    f("day", day);
    f("rounds", rounds);
    f("wins", wins);
    f("losses", losses);
    f("forfeits", forfeits);
    f("chipsWon", chipsWon);
}

void ClaimTotal::Fields(FieldList& f) {
    f("reason", reason);
    f("day", day);
    f("amount", amount);
}

// Each level takes 150 points of experience more than the one before, the first one 200.
int PlayerAccount::Level() const {
    int level = 1;
    // The step is added before the level rises: leaving level 1 adds 350, leaving level 2 adds
    // 500. So the levels end at 200, 550 and 1050, and 600 points make level 3.
    for (std::int64_t end = 200; level < highestLevel && xp >= end; ++level) end += 150 * (level + 1) + 50;
    return level;
}

std::int64_t* PlayerAccount::Purse(std::string_view currency) {
    const auto found = std::ranges::find(currencies, currency, &Currency::name);
    return found == std::end(currencies) ? nullptr : &(this->*found->purse);
}

void PlayerAccount::Credit(std::string_view currency, std::int64_t amount) {
    // The name has to be one from the table, as there is no purse to refer to for another.
    std::int64_t& purse = *Purse(currency);
    // Taking 300 from 250 chips leaves 0 and tells nobody of the missing 50, so whoever needs the
    // full price must look into the purse first.
    purse = std::clamp<std::int64_t>(purse + amount, 0, fullPurse);
}

ClaimTotal& PlayerAccount::TotalOf(std::string_view reason) {
    const auto total = std::ranges::find(claims, reason, &ClaimTotal::reason);
    // It comes back as it stands, even from an earlier day, so its day matters to the caller. The
    // reference holds only until claims grows.
    if (total != claims.end()) return *total;
    return claims.emplace_back(std::string(reason), ServerTime::Day());
}

std::int64_t PlayerAccount::SecondsUntilFreeChips() const {
    return std::max<std::int64_t>(0, chipsCollectedAt + secondsBetweenFreeChips - ServerTime::Seconds());
}

bool PlayerAccount::HasFreeToken() const {
    // A full day has to pass since the last one; a new date is not enough.
    return ServerTime::Seconds() >= freeTokenUsedAt + ServerTime::secondsOfDay;
}

PlayerDay PlayerAccount::Today() const {
    // The stored day stays as it is: callers get a copy, and PlayerResults writes it back when it
    // counts something.
    return lastDay.day == ServerTime::Day() ? lastDay : PlayerDay{.day = ServerTime::Day()};
}

PlayerDay PlayerAccount::TodayAmongLeaders() const {
    // These days go by the clock of New York, so their number can differ from that of Today.
    const std::int64_t today = ServerTime::SecondsInNewYork() / ServerTime::secondsOfDay;
    return lastLeadersDay.day == today ? lastLeadersDay : PlayerDay{.day = today};
}

// A data member that is missing here never reaches the list. Level and Games are not in it because
// they follow from the others.
void PlayerAccount::Fields(FieldList& f) {
    f("id", id);
    f("key", key);
    f("signIns", signIns);
    f("logins", logins);
    f("facebookId", facebookId);
    f("firstName", firstName);
    f("lastName", lastName);
    f("country", country);
    f("chips", chips);
    f("goldBones", goldBones);
    f("tokens", tokens);
    f("xp", xp);
    f("claims", claims);
    f("paidClaims", paidClaims);
    f("usedBonuses", usedBonuses);
    f("chipsCollectedAt", chipsCollectedAt);
    f("freeTokenUsedAt", freeTokenUsedAt);
    f("refund", refund);
    f("smallGames", smallGames);
    f("localMatchesEndedAt", localMatchesEndedAt);
    f("videosEndedAt", videosEndedAt);
    f("wins", wins);
    f("losses", losses);
    f("forfeits", forfeits);
    f("lastDay", lastDay);
    f("lastLeadersDay", lastLeadersDay);
    f("hasMissions", hasMissions);
    f("rings", rings);
    f("activeRing", activeRing);
    f("avatar", avatar);
    f("avatars", avatars);
    f("tileSkin", tileSkin);
    f("tileSkins", tileSkins);
    f("chatPacks", chatPacks);
    f("isTutorialPassed", isTutorialPassed);
    f("tutorialsPassed", tutorialsPassed);
    f("hasRatedUs", hasRatedUs);
    f("hasApology", hasApology);
    f("roomId", roomId);
    f("templateId", templateId);
}

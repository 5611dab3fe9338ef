/*
 * Prepares leaderboard rows for display and joins the pages in which they come. The names and win
 * rates are worked out from the row's fields at each call, so nothing has to be refreshed when a
 * field changes.
 */
#include "game/data/player/RatingPlayerInfo.h"

#include "engine/text/Letters.h"
#include "game/basics/StringExtensions.h"
#include "game/data/GameplayConstants.h"

#include <fmt/format.h>

namespace {

// At most two decimals, none that is not needed, and no 0 before the point.
std::string PercentOf(int wins, int games) {
    // Keeps the division from a zero count of games.
    if (wins <= 0 || games <= 0) return "0%";
    std::string text = fmt::format("{:.2f}", 100.0 * wins / games);
    // The point stops the search for zeros, so "100.00" becomes "100." and then "100", not "1".
    // One win in 200 games goes from "0.50" to "0.5" and ends as ".5%".
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    if (text.starts_with("0.")) text.erase(0, 1);
    return text + "%";
}

}

std::string RatingPlayerInfo::FullName() const {
    if (lastName.empty()) return firstName;
    const std::size_t length = Letters::Count(firstName) + Letters::Count(lastName);
    // Only the letters of the names count towards the limit, not the space between them.
    const bool isShort = length <= static_cast<std::size_t>(GameplayConstants().MaxNameLength);
    return isShort ? fmt::format("{} {}", firstName, lastName)
                   : fmt::format("{} {}.", firstName, StringExtensions::TrimToLength(lastName, 1));
}

std::string RatingPlayerInfo::WinRate() const {
    return PercentOf(wins, TotalGames());
}
std::string RatingPlayerInfo::WinRateDaily() const {
    return PercentOf(winsDaily, TotalGamesDaily());
}

void RatingPlayerInfo::Fields(FieldList& f) {
    f("_id", _id);
    f("avatarUrl", avatarUrl);
    f("avatarId", avatarId);
    f("level", level);
    f("rank", rank);
    f("firstName", firstName);
    f("lastName", lastName);
    f("isOnline", isOnline);
    f("country", country);
    f("wins", wins);
    f("winsDaily", winsDaily);
    f("losses", losses);
    f("lossesDaily", lossesDaily);
    f("forfeits", forfeits);
    f("forfeitsDaily", forfeitsDaily);
    f("dominoChipsAmount", dominoChipsAmount);
    f("dominoChipsAmountDaily", dominoChipsAmountDaily);
    f("goldBonesAmount", goldBonesAmount);
    f("activeBone", activeBone);
    f("vip", vip);
}

void RatingPageServerData::Fields(FieldList& f) {
    f("totalPlayers", totalPlayers);
    f("first", first);
    f("other", other);
}

// Rows already in the list stay, and nothing is sorted or checked for duplicates, so a caller who
// wants a fresh list must empty it first.
void RatingPageServerData::Merge(std::vector<RatingPlayerInfo>& list) const {
    list.insert(list.end(), first.begin(), first.end());
    list.insert(list.end(), other.begin(), other.end());
}

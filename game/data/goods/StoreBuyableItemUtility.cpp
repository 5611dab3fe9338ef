/*
 * Translates between item types and the server's spellings through one table, whose positions are
 * the numbers of the enumeration. Neither direction throws on an unknown item: each logs an error
 * and returns a substitute.
 */
#include "game/data/goods/StoreBuyableItemUtility.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"

#include <algorithm>
#include <array>
#include <string>

namespace {

// In the order of the enumeration. "None" has no spelling.
constexpr std::array<std::string_view, 16> spellings = {
    "item",   "avatar", "chatpack",     "goldBones", "dominoChips", "realCash",   "token",      "bone",
    "bundle", "",       "premium_spin", "no_ads",    "secret_pack", "bundle_new", "bundle_982", "xp"};

}

std::string_view StoreBuyableItemUtility::ToString(StoreBuyableItem item) {
    const auto index = static_cast<std::size_t>(item);
    // The index is checked first, since a number cast to the enumeration may lie beyond the table.
    if (index < spellings.size() && !spellings[index].empty()) return spellings[index];
    const std::string_view name = EnumNames<StoreBuyableItem>::Of(item);
    Log::Error("[StoreBuyableItemUtility::ToString] - unsupported item type: {}",
               name.empty() ? std::to_string(index) : std::string(name));
    return "invalid";
}

StoreBuyableItem StoreBuyableItemUtility::FromString(std::string_view item) {
    const auto found = std::ranges::find(spellings, item);
    // An empty text would match the entry that has no spelling, so it is turned away and logged.
    if (found != spellings.end() && !item.empty()) {
        // The position is the type: "token" stands at 6, and Token is 6.
        return static_cast<StoreBuyableItem>(found - spellings.begin());
    }
    Log::Error("[StoreBuyableItemUtility::FromString] - unsupported item string: {}", item);
    return StoreBuyableItem::None;
}

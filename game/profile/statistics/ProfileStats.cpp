/*
 * Tells what each element of the profile shows. The name comes from the player data that is passed
 * in, while the country, the chips and the match numbers are read from the user data. They are
 * still refreshed on the player's OnUpdated or when the element is enabled.
 */
#include "game/profile/statistics/ProfileStats.h"

#include "engine/ui/Image.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/profile/AvatarInfo.h"
#include "game/profile/CountryCodes.h"

#include <cmath>

namespace {

constexpr std::uint64_t chipsToBeginWith = 250;

}

Ref<Picture> AvatarStat::GetStat(const PlayerData&) const {
    return AvatarInfo::I->GetUserAvatar();
}

void CountryStat::Fields(FieldList& f) {
    ProfileStatImageElement::Fields(f);
    f("countryHolder", countryHolder);
}

Ref<Picture> CountryStat::GetStat(const PlayerData&) const {
    return MainManager::I->countryCodesHolder->GetFlag(dataService->User().country);
}

void CountryStat::UpdateValue(const PlayerData& player) {
    ProfileStatImageElement::UpdateValue(player);
    // Made transparent, not switched off, while the country is empty.
    if (countryHolder) countryHolder->color.a = dataService->User().country.empty() ? 0 : 1;
}

std::string ChipsStat::GetStat(const PlayerData&) const {
    const UserData& user = dataService->User();
    // Both must hold: with 250 chips and no match he gets the dash, but with 250 after a match he
    // sees the number.
    const bool isNew = user.dominoChipsAmount == chipsToBeginWith && user.gamesAmount.total == 0;
    return isNew ? "-" : AmountHelper::GetFullText(user.dominoChipsAmount);
}

std::string UserNameStat::GetStat(const PlayerData& player) const {
    return PlayerData::FullName(player.firstName, player.lastName);
}

std::string WinRateStat::Of(const GamesInfo& games) {
    // Also keeps the division below from a total of 0.
    if (games.wins <= 0 || games.total <= 0) return "0%";
    const float rate = static_cast<float>(games.wins) * 100 / static_cast<float>(games.total);
    // Only multiples of ten go without a decimal: 1 win of 2 gives "50%", 1 of 4 gives "25.0%",
    // and 1 of 3 is rounded from 33.33 to "33.3%".
    if (std::fmod(rate, 10.0f) == 0) return fmt::format("{}%", rate);
    return fmt::format("{:.1f}%", std::round(rate * 10) / 10);
}

std::string WinRateStat::GetStat(const PlayerData&) const {
    return Of(dataService->User().gamesAmount);
}

// The member pointer picks the number at compile time, so one body serves them all.
template<int GamesInfo::*number>
std::string GamesStat<number>::GetStat(const PlayerData&) const {
    return std::to_string(dataService->User().gamesAmount.*number);
}

// The body above is seen only in this file, so each number in use must be instantiated here, or
// the program won't link.
template class GamesStat<&GamesInfo::forfeits>;
template class GamesStat<&GamesInfo::losses>;
template class GamesStat<&GamesInfo::total>;
template class GamesStat<&GamesInfo::wins>;

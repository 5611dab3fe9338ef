/*
 * Builds the texts from localization keys and the goal or reward of the mission at a given place.
 */
#include "game/daily/DailyMissionsViewModel.h"

#include "game/basics/AmountHelper.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>

std::string DailyMissionsModel::TxtDailyMission() const {
    return localizationService.GetString(DailyMissionKey);
}

std::string DailyMissionsModel::TxtClaim() const {
    return localizationService.GetString(ClaimKey);
}

MissionDisplayConfig DailyMissionsModel::At(std::size_t place) const {
    return place < missions.size() ? missions[place] : MissionDisplayConfig{};
}

std::string DailyMissionsModel::PrintGoal(std::size_t place, std::string_view one,
                                          std::string_view some) const {
    // A goal of exactly 1 takes the first key; 0 and 5 both take the second.
    const int goal = At(place).Goal;
    return localizationService.GetString(goal == 1 ? one : some, goal);
}

std::string DailyMissionsModel::PrintReward(std::size_t place) const {
    // Negative rewards become 0 before the cast, which would otherwise turn -1 into
    // 18446744073709551615.
    return AmountHelper::GetText(static_cast<std::uint64_t>(std::max(At(place).RewardChipValue, 0)));
}

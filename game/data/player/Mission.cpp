/*
 * Prints a mission as text: type and progress, then the reward through its own ToString, then
 * whether it was claimed.
 */
#include "game/data/player/Mission.h"

#include "engine/scene/EnumNames.h"

#include <fmt/format.h>

std::string Mission::MissionReward::ToString() const {
    return fmt::format("dominoChips: {}", dominoChipsAmount);
}

std::string Mission::ToString() const {
    return fmt::format("Mission [{}]: {}/{}\nRewards: {}\nisClaimed: {}", EnumNames<MissionType>::Of(type),
                       progress, goal, reward.ToString(), isClaimed ? "True" : "False");
}

/*
 * Looks up a bot's name by its difficulty: Guru uses the key ending in 3, Medium 2, and anything
 * else 1.
 */
#include "game/ui/texts/LocalizationHelper.h"

#include "game/ui/texts/LocalizationService.h"

std::string LocalizationHelper::GetLocalizedAiName(Difficulty aiLevel) {
    const int level = aiLevel == Difficulty::Guru ? 3 : aiLevel == Difficulty::Medium ? 2 : 1;
    return LocalizationService::I->GetString(fmt::format("menu_play_vs_robot_ai_level_{}", level));
}

/*
 * Gives high levels a Roman numeral that goes up every ten levels.
 */
#include "game/data/OldUiFlow.h"

#include <algorithm>
#include <array>

std::string OldUiFlow::LevelNamePostfix(int currentLevel) {
    constexpr int first = 110;
    constexpr std::array<const char*, 10> postfixes = {" I",  " II",  " III",  " IV", " V",
                                                       " VI", " VII", " VIII", " IX", " X"};
    if (currentLevel < first) return {};
    // Level 125 gives 15 / 10 = 1, so " II"; from 200 on the index stays at 9, " X".
    const auto ten = static_cast<std::size_t>(currentLevel - first) / 10;
    return postfixes[std::min(ten, postfixes.size() - 1)];
}

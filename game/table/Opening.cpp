/*
 * Compares the best tile of each hand in two passes; the second, for the heaviest, runs where the
 * first has found no double.
 */
#include "game/table/Opening.h"

#include <algorithm>
#include <utility>

Opening Opening::Find(std::span<const SimplePlayerInfo> players) {
    Opening best;
    for (const SimplePlayerInfo& player : players) {
        const Bone highest = player.GetMaxDouble();
        if (highest.GetSumValue() > best.bone.GetSumValue()) best = {player.index, highest};
    }
    if (best.bone.IsValid()) return best;

    // Sum first, then the higher half: 6-3 gives (9, 6) and beats 5-4 with (9, 5).
    const auto weight = [](const Bone& bone) { return std::pair(bone.GetSumValue(), bone.GetMaxValue()); };
    for (const SimplePlayerInfo& player : players) {
        const auto heaviest = std::ranges::max_element(player.bones, {}, &Bone::GetSumValue);
        if (heaviest != player.bones.end() && weight(*heaviest) > weight(best.bone))
            best = {player.index, *heaviest};
    }
    return best;
}

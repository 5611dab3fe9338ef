/*
 * Answers what the rules of play ask about a hand and a line: which tiles fit, where they can go,
 * whether one would score, and which is heaviest or lightest. The search for places goes from open
 * tile to free value to fitting tile to free side, and simulates each place to learn the sum.
 * GetMaxBone and GetMinBone find only the sum and leave the pick among equal tiles to Choose.
 */
#include "game/bots/StrategyHelper.h"

#include "engine/scene/Random.h"
#include "game/table/SimplePlayerInfo.h"

#include <algorithm>

std::vector<Bone> StrategyHelper::GetAcceptableBones(std::span<const Bone> playerBones,
                                                     const TableTrain& table) {
    const TableTrain::Values open = table.GetAcceptableValues();
    std::vector<Bone> fitting;
    std::ranges::copy_if(playerBones, std::back_inserter(fitting), [&](const Bone& bone) {
        return table.Train().empty() || open.Has(bone.Top()) || open.Has(bone.Bottom());
    });
    return fitting;
}

std::vector<TableTrain::Position>
StrategyHelper::GetAllPossibleBonePositions(std::span<const Bone> playerBones, TableTrain& table) {
    std::vector<TableTrain::Position> positions;
    const auto add = [&](const TableBoneDescription& description) {
        table.SimulateBone(description, [&](const TableTrain& line) {
            positions.push_back({description, line.GetTableSum()});
        });
    };
    // There is no tile to lay against yet, so each tile of the hand gets exactly one place,
    // without a side.
    if (table.Train().empty()) {
        for (const Bone& bone : playerBones) add(TableBoneDescription(bone));
        return positions;
    }
    const std::vector<Bone> fitting = GetAcceptableBones(playerBones, table);
    for (const TableTrain::OpenBone& open : table.GetBonesAndFreeValues()) {
        const TableTrain::Directions sides = table.GetFreeDirections(open.description);
        for (const int value : open.values) {
            for (const Bone& bone : fitting) {
                // The tile fits some open end, but maybe not this one: with 3 and 5 open, a 5-2 is
                // skipped for the 3.
                if (!bone.Has(value)) continue;
                for (const Direction side : sides) {
                    const auto description =
                        TableBoneDescription::GenerateTableBoneDescription(bone, open.description.bone, side);
                    // An empty result means no place on this side. A tile can still be added
                    // several times, once for each side that works.
                    if (description) add(*description);
                }
            }
        }
    }
    return positions;
}

bool StrategyHelper::CanScore(std::span<const Bone> playerBones, TableTrain& table) {
    // On an empty line the tile's own pips are the sum, so nothing has to be simulated: 6-4 makes
    // 10 and scores, 6-5 makes 11 and doesn't, and 0-0 doesn't either, as a score must be above
    // zero.
    if (table.Train().empty()) {
        return std::ranges::any_of(playerBones, [](const Bone& bone) { return IsScore(bone.GetSumValue()); });
    }
    return std::ranges::any_of(GetAllPossibleBonePositions(playerBones, table), IsScore,
                               &TableTrain::Position::tableSum);
}

bool StrategyHelper::CanMissAction(const Settings& settings) {
    // The draw is in steps of a hundredth. With a chance of 0.5, draws from 0 to 49 miss and 50 or
    // more don't. A chance of 0 never misses, since no draw lies below 0.
    return settings.chanceToMissAction > static_cast<float>(Random::Range(0, 101)) / 100;
}

Bone StrategyHelper::GetMaxBone(const SimplePlayerInfo& player, std::span<const Bone> bones,
                                const Settings& settings) {
    const int most = std::ranges::max(bones, {}, &Bone::GetSumValue).GetSumValue();
    return Choose(player, bones, most, settings);
}

Bone StrategyHelper::GetMinBone(const SimplePlayerInfo& player, std::span<const Bone> bones,
                                const Settings& settings) {
    const int least = std::ranges::min(bones, {}, &Bone::GetSumValue).GetSumValue();
    return Choose(player, bones, least, settings);
}

Bone StrategyHelper::Choose(const SimplePlayerInfo& player, std::span<const Bone> bones, int sum,
                            const Settings& settings) {
    // Has at least one tile, because the sum was taken from a tile of this same list.
    std::vector<Bone> equal;
    std::ranges::copy_if(bones, std::back_inserter(equal),
                         [=](const Bone& bone) { return bone.GetSumValue() == sum; });
    if (!settings.IsCareful()) {
        return equal[static_cast<std::size_t>(Random::Range(0, static_cast<int>(equal.size())))];
    }
    // The highest variety number wins, and the first tile among equals.
    return *std::ranges::max_element(equal, {},
                                     [&](const Bone& bone) { return player.GetBoneVarietyNumber(bone); });
}

bool StrategyHelper::IsWinningByPoints(const SimplePlayerInfo& player,
                                       std::span<const SimplePlayerInfo> players) {
    // The player is compared with itself too, which does no harm, and a tie counts as winning:
    // with 50, 50 and 30 points both players at 50 are ahead.
    return std::ranges::all_of(players, [&](const SimplePlayerInfo& other) {
        return other.statisticsPoints <= player.statisticsPoints;
    });
}

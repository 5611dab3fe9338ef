#pragma once
#include "game/bots/Settings.h"
#include "game/table/TableTrain.h"

#include <span>
#include <vector>

class SimplePlayerInfo;

// What all rules of play ask of the hand and the line.
class StrategyHelper {
public:
    // Those that fit an open end. On an empty line all do.
    static std::vector<Bone> GetAcceptableBones(std::span<const Bone> playerBones, const TableTrain& table);
    // Wherever one of them can be laid, with the sum of the open ends that this would leave.
    static std::vector<TableTrain::Position> GetAllPossibleBonePositions(std::span<const Bone> playerBones,
                                                                         TableTrain& table);
    static bool IsScore(int tableSum) { return tableSum > 0 && tableSum % 5 == 0; }
    static bool CanScore(std::span<const Bone> playerBones, TableTrain& table);
    // Drawn by lot.
    static bool CanMissAction(const Settings& settings);

    // The tile with the most, or the fewest, pips. The list must not be empty.
    static Bone GetMaxBone(const SimplePlayerInfo& player, std::span<const Bone> bones,
                           const Settings& settings);
    static Bone GetMinBone(const SimplePlayerInfo& player, std::span<const Bone> bones,
                           const Settings& settings);
    static bool IsWinningByPoints(const SimplePlayerInfo& player, std::span<const SimplePlayerInfo> players);

private:
    static Bone Choose(const SimplePlayerInfo& player, std::span<const Bone> bones, int sum,
                       const Settings& settings);
};

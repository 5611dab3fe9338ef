/*
 * Tries each tile of the current player at each place the table offers for it, and keeps the
 * placement worth most.
 */
#include "server/HonestBot.h"

#include "server/TableRules.h"

#include <utility>

namespace {

int PointsFor(int tableSum) {
    return tableSum % 5 == 0 ? tableSum : 0;
}

}

std::optional<TableBoneDescription> HonestBot::ChooseMove(MatchData& match) {
    if (match.table.Train().empty()) return TableBoneDescription(TableRules::OpeningBone(match));

    std::optional<TableBoneDescription> best;
    std::pair<int, int> bestWorth{-1, -1};
    for (const Bone& bone : match.CurrentPlayerInfo().bones) {
        for (const auto& [place, tableSum] : match.table.GetBonePossiblePositions(bone)) {
            // Points come first, then the weight: 1-0 making 5 is {5, 1} and beats 6-4 making 12,
            // {0, 10}.
            const std::pair worth{PointsFor(tableSum), bone.GetSumValue()};
            if (worth <= bestWorth) continue;
            best = place;
            bestWorth = worth;
        }
    }
    return best;
}

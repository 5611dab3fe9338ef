#include "game/shelf/bots/graph/DecisionMaker.h"

#include "engine/scene/Random.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

using Moves = std::vector<MoveCount>;

constexpr int deltaPoints = 30; // this near to the points to win, the match is about to end

// The tiles that score as they open, and then the doubles.
const Bone firstMoves[] = {{5, 5}, {6, 4}, {4, 1}, {3, 2}, {5, 0}, {6, 6},
                           {4, 4}, {3, 3}, {2, 2}, {1, 1}, {0, 0}};

// Doubles are harder to get rid of. Of equally good tiles the heavier one goes first.
const MoveCount& NormalMove(const Moves& moves) {
    return *std::ranges::max_element(moves, {}, [](const MoveCount& move) {
        const float average = move.Average();
        const float bonus = move.bone.IsDouble() ? std::abs(average / 2) : 0;
        return std::pair(average + bonus, move.bone.GetSumValue());
    });
}

const MoveCount& FirstMove(const Moves& moves) {
    for (const Bone& bone : firstMoves) {
        const auto found = std::ranges::find(moves, bone, &MoveCount::bone);
        if (found != moves.end()) return *found;
    }
    return NormalMove(moves);
}

// Wins if it can, and else keeps away from a sure defeat.
const MoveCount& EndGameMove(const Moves& moves) {
    const auto [worst, last] = std::ranges::minmax_element(moves, {}, &MoveCount::WinRatio);
    const bool isDecided = last->WinRatio() > 0 || worst->WinRatio() < 0;
    return isDecided ? *std::ranges::max_element(moves, {}, &MoveCount::WinRatio) : NormalMove(moves);
}

}

const MoveCount& DecisionMaker::ChooseBestMove(const Moves& moves, const FieldData& field) const {
    if (difficulty == Difficulty::Easy) return *std::ranges::min_element(moves, {}, &MoveCount::Average);
    if (difficulty == Difficulty::Medium) {
        return moves[static_cast<std::size_t>(Random::Range(0, static_cast<int>(moves.size())))];
    }
    if (field.Dominoes.empty()) return FirstMove(moves);
    const bool isEndGame = std::ranges::max(field.Score) >= winScore - deltaPoints;
    return isEndGame ? EndGameMove(moves) : NormalMove(moves);
}

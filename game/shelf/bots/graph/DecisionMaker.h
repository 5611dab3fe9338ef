#pragma once
#include "game/data/rooms/Difficulty.h"
#include "game/shelf/bots/graph/Bot.h"

// Chooses among the moves that were searched, of which there must be one. An easy bot takes the worst, a
// medium one any, and all others the best for the state of the match.
class DecisionMaker {
public:
    DecisionMaker(Difficulty difficulty, int winScore) : difficulty(difficulty), winScore(winScore) {}

    const MoveCount& ChooseBestMove(const std::vector<MoveCount>& moves, const FieldData& field) const;

private:
    Difficulty difficulty;
    int winScore;
};

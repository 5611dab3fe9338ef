#pragma once
#include "game/table/MatchData.h"

// What a server has to know of the rules besides those that the match itself knows: who opens a round.
namespace TableRules {

// In the first round the highest double opens, or else the heaviest tile; later the winner of the last round
// does.
int OpeningSeat(const MatchData& match);
// With which the current player opens the round if he may not choose, and a good choice if he may.
Bone OpeningBone(MatchData& match);

}

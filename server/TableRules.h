#pragma once
#include "game/table/MatchData.h"

#include <string_view>

// What a server has to know of the rules besides how a move scores: who opens a round, and which moves there
// are.
namespace TableRules {

// In the first round the highest double opens, or else the heaviest tile; later the winner of the last round
// does.
int OpeningSeat(const MatchData& match);
// With which the current player opens the round if he may not choose, and a good choice if he may.
Bone OpeningBone(MatchData& match);

// Whether the current player has a tile that fits.
bool CanPlay(MatchData& match);
// Why he cannot make this move. Empty if he can.
std::string_view FindFault(MatchData& match, const TableBoneDescription& move);

}

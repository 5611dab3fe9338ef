#pragma once
#include "game/table/MatchData.h"

#include <optional>

// Plays for the server's bots and for players who miss their turn. It sees only its own hand and the line of
// play, takes the most points, and else gets rid of the heaviest tile.
namespace HonestBot {

// Nothing if no tile of the current player fits.
std::optional<TableBoneDescription> ChooseMove(MatchData& match);

}

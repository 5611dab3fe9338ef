/*
 * Picks the seat and the tile that open a round, from the match alone.
 */
#include "server/TableRules.h"

#include "game/table/Opening.h"

#include <algorithm>

int TableRules::OpeningSeat(const MatchData& match) {
    const auto& players = match.players;
    const auto lastWinner = std::ranges::find(players, match.roundWinnerId, &SimplePlayerInfo::Id);
    // If the last winner is not among the players, the tiles decide, as in a new match.
    if (!match.isNew && lastWinner != players.end()) return lastWinner->index;
    return Opening::Find(players).seat;
}

Bone TableRules::OpeningBone(MatchData& match) {
    const Bone opening = match.OpeningDouble();
    return opening.IsValid() ? opening : match.CurrentPlayerInfo().GetMaxBone();
}

/*
 * Tests whether a described match can exist and lists its fields by name. FindFault goes through
 * the seats, the hands and the boneyard, then leaves the line to the table, and reports the first
 * fault it meets. MatchData uses the seat numbers as indices into the players, so a description
 * should pass here before it is taken over.
 */
#include "game/table/MatchDescriptionServer.h"

#include <algorithm>
#include <functional>

namespace {

bool AreInSet(const std::vector<Bone>& bones) {
    return std::all_of(bones.begin(), bones.end(), std::mem_fn(&Bone::IsInSet));
}

}

std::string_view MatchDescriptionServer::FindFault() const {
    const auto isSeat = [this](int index) {
        // The test for a negative index comes first, as the cast would turn it into a huge number.
        return index >= 0 && static_cast<std::size_t>(index) < players.size();
    };
    // This also turns down a match without players, where no index is a seat.
    if (!isSeat(currentPlayerIndex)) return "nobody sits at the current seat";
    for (const SimplePlayerInfo& player : players) {
        if (!isSeat(player.index)) return "a player sits at no seat";
        if (!AreInSet(player.bones)) return "a hand has a tile that is none of the set";
    }
    if (!AreInSet(boneyard)) return "the boneyard has a tile that is none of the set";
    return table.FindFault();
}

void MatchDescriptionServer::Fields(FieldList& f) {
    f("message", message);
    f("players", players);
    f("currentPlayerIndex", currentPlayerIndex);
    f("boneyard", boneyard);
    f("tableIndex", tableIndex);
    f("table", table);
    f("pointsToWinAmount", pointsToWinAmount);
    f("wager", wager);
    f("timer", timer);
    f("nowTurnBy", nowTurnBy);
    f("countdownSecondsPassed", countdownSecondsPassed);
    f("isNew", isNew);
    f("roundNumber", roundNumber);
    f("gameWinnerId", gameWinnerId);
    f("roundWinnerId", roundWinnerId);
    f("isMatchFullyStarted", isMatchFullyStarted);
    f("difficulty", difficulty);
}

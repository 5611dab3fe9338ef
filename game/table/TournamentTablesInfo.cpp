/*
 * Cuts a bracket down to what can be played: at most seven tables, and at each only players with
 * an id and a seat of their own, 0 or 1.
 */
#include "game/table/TournamentTablesInfo.h"

#include <algorithm>

namespace {

constexpr std::size_t mostTables = 4 + 2 + 1;

// The first to claim a seat keeps it: of two players with index 0 the second is dropped.
bool CanSit(const SimplePlayerInfo& player, const std::vector<SimplePlayerInfo>& others) {
    return !player.Id.empty() && (player.index == 0 || player.index == 1) &&
           std::ranges::find(others, player.index, &SimplePlayerInfo::index) == others.end();
}

}

bool TournamentTablesInfo::RemoveImpossible() {
    bool isPossible = tables.size() <= mostTables;
    if (!isPossible) tables.resize(mostTables);
    for (TournamentTable& table : tables) {
        std::vector<SimplePlayerInfo> players;
        for (const SimplePlayerInfo& player : table.players) {
            if (CanSit(player, players)) players.push_back(player);
        }
        isPossible = isPossible && players.size() == table.players.size();
        table.players = players;
    }
    return isPossible;
}

/*
 * Plain data for a tournament's tables, each with its players and an index, named for FieldList
 * from the list down.
 */
#pragma once
#include "game/table/SimplePlayerInfo.h"

#include <vector>

// Who plays whom in a tournament.
struct TournamentTable {
    std::vector<SimplePlayerInfo> players;
    int index = 0;

    void Fields(FieldList& f) {
        f("players", players);
        f("index", index);
    }
};

struct TournamentTablesInfo {
    std::vector<TournamentTable> tables;

    void Fields(FieldList& f) { f("tables", tables); }
};

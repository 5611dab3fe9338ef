#pragma once
#include "game/table/SimplePlayerInfo.h"

#include <string>
#include <vector>

// Who plays whom in a tournament.
struct TournamentTable {
    std::vector<SimplePlayerInfo> players;
    int index = 0;
    std::string winnerId; // empty until the match is decided

    void Fields(FieldList& f) {
        f("players", players);
        f("index", index);
        f("winnerId", winnerId);
    }
};

struct TournamentTablesInfo {
    std::vector<TournamentTable> tables; // from the first round to the final

    // Leaves only what eight players can play, two at a table. False if there was more.
    bool RemoveImpossible();

    void Fields(FieldList& f) { f("tables", tables); }
};

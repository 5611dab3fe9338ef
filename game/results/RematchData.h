#pragma once
#include "game/table/SimplePlayerInfo.h"

#include <vector>

// With whom, and for how much, the last match on the server was played: for another one.
struct RematchData {
    std::vector<SimplePlayerInfo> players;
    int wager = 0;

    void Reset() { *this = {}; }
};

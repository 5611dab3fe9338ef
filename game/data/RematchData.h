#pragma once
#include "game/table/SimplePlayerInfo.h"

#include <vector>

// With whom, and for how much, the last match on the server was played: for another one.
class RematchData {
public:
    void SetRematchData(const std::vector<SimplePlayerInfo>& currentPlayers, int currentWager);
    // Asked once: the players are forgotten with the answer.
    bool AllPlayersHasEnoughChips();
    void Reset() { *this = {}; }

private:
    std::vector<SimplePlayerInfo> players;
    int wager = 0;
};

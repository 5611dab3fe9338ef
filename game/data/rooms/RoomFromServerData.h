#pragma once
#include "game/data/player/RingServerData.h"

#include <string>
#include <vector>

// A table that the server offers: what is staked and won there, and the rings that winning there gives.
struct RoomFromServerData {
    std::string _id; // of the room template
    std::string name;
    int wager = 0;
    float prizeMultiplier = 0;
    int pointsToWinAmount = 0;
    int neededPlayersAmount = 0; // 2 or 4
    bool isTournament = false;
    RingServerData ring;               // being earned now
    std::vector<RingServerData> rings; // in their order
    bool isAvailable = false;

    std::string ToString() const;

    void Fields(FieldList& f);
};

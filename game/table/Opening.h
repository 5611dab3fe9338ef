#pragma once
#include "game/table/SimplePlayerInfo.h"

#include <span>

// Who begins the first round of a match, and the tile that makes him do so: the highest double of all hands.
// Where nobody holds one it is the heaviest tile, and of equal ones that with the higher half.
struct Opening {
    int seat = 0;
    Bone bone;

    static Opening Find(std::span<const SimplePlayerInfo> players);
};

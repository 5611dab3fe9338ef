#pragma once
#include "game/data/player/RatingPlayerInfo.h"

#include <string>

// A player as his row shows him. His longer texts are made when he comes, not while the list scrolls.
struct RatingScreenDataElement {
    RatingPlayerInfo Data;
    std::string name;
    std::string levelName;

    const std::string& Id() const { return Data._id; }
};

#pragma once
#include "engine/scene/Fields.h"

#include <string>

// How far a player has come with a ring, which is won by winning matches in its room. Without an id it is
// none.
struct RingServerData {
    std::string id;
    int gamesTotal = 0; // wins that it needs
    int gamesWon = 0;

    // How much of it is won, from 0 to 1.
    float Progress() const;
    std::string ToString() const;

    void Fields(FieldList& f);
};

/*
 * Works out how far a ring is won and describes it as text.
 */
#include "game/data/player/RingServerData.h"

#include <algorithm>
#include <fmt/format.h>

float RingServerData::Progress() const {
    // Avoids dividing by zero. Otherwise 3 wins of 4 give 0.75, and 5 of 4 stay at 1.
    if (gamesTotal <= 0) return 0;
    return std::clamp(static_cast<float>(gamesWon) / static_cast<float>(gamesTotal), 0.0f, 1.0f);
}

std::string RingServerData::ToString() const {
    return fmt::format("id: {}, games total: {}, games won: {}", id, gamesTotal, gamesWon);
}

void RingServerData::Fields(FieldList& f) {
    f("id", id);
    f("gamesTotal", gamesTotal);
    f("gamesWon", gamesWon);
}

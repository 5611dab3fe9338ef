#include "game/data/player/RingServerData.h"

#include <fmt/format.h>

std::string RingServerData::ToString() const {
    return fmt::format("id: {}, games total: {}, games won: {}", id, gamesTotal, gamesWon);
}

void RingServerData::Fields(FieldList& f) {
    f("id", id);
    f("gamesTotal", gamesTotal);
    f("gamesWon", gamesWon);
}

/*
 * Looks up a room's colours by its exact name in a list loaded as data, and falls back on the
 * first entry with a warning.
 */
#include "game/table/RoomThemes.h"

#include "engine/text/Log.h"

#include <algorithm>

void RoomTheme::Fields(FieldList& f) {
    f("name", name);
    f("cloth", cloth);
    f("wood", wood);
    f("glow", glow);
}

const RoomTheme& RoomThemes::Of(std::string_view room) {
    const std::vector<RoomTheme>& all = LoadData<RoomThemes>("RoomThemes")->themes;
    const auto found = std::ranges::find(all, room, &RoomTheme::name);
    if (found != all.end()) return *found;
    Log::Warning("No colours are known for the room \"{}\"", room);
    // An empty list has no first one, and at() throws.
    return all.at(0);
}

void RoomThemes::Fields(FieldList& f) {
    f("themes", themes);
}

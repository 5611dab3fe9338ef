/*
 * Colours the parts of a small room picture from the room's theme.
 */
#include "game/menu/rooms/RoomPicture.h"

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "game/data/rooms/RoomThemes.h"

namespace {

constexpr float clothUnderLamp = 1.3f;
constexpr float rimAbove = 1.6f;
constexpr float rimBelow = 0.75f;

}

void RoomPicture::Fields(FieldList& f) {
    f("cloth", cloth);
    f("rim", rim);
    f("line", line);
    f("emblem", emblem);
}

void RoomPicture::Show(const RoomTheme& room) {
    cloth->color = room.cloth * clothUnderLamp;
    // One wood colour gives both ends of the rim: a channel of 0.4 becomes 0.64 at the top and 0.3
    // at the bottom.
    rim->style.top = room.wood * rimAbove;
    rim->style.bottom = room.wood * rimBelow;
    line->color = room.glow;
    if (!emblem->picture) emblem->picture = room.Emblem();
}

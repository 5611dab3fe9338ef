/*
 * Paints the store's graphics in the colours of the room, group by group, and leaves them as they
 * are if there is no colour data.
 */
#include "game/store/StoreColorfulUI.h"

#include "game/ui/theme/ColorfulUIData.h"

namespace {

void Paint(const std::vector<Ref<Graphic>>& graphics, Color color) {
    for (const Ref<Graphic>& graphic : graphics) graphic->color = color;
}

}

void StoreColorfulUI::UpdateColours() {
    const Ref<ColorfulUIData> room = ColorfulUIData::I;
    if (!room) return;
    // Stopped first, because a running fade would go on to paint over the new colours.
    StopFades();
    Paint(MenuMainColorObjects, room->RoomMainColor);
    // An alpha of 0 counts as no colour: this group then keeps the one it has.
    if (room->RoomTransparentColor.a > 0) Paint(MenuTransparentMainColorObjects, room->RoomTransparentColor);
    Paint(MenuRoomButtonMainColorObjects, room->RoomButtonMainColor);
    Paint(MenuRoomBackIconColorObjects, room->RoomBackIconColor);
}

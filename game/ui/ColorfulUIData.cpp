/*
 * Derives the colours of the table and the menu from the theme of a room and holds them for others
 * to read through I. SetRoomColors fills both sets; SetMenuColors fills only those of the menu and
 * then raises ApplyRoomMenuColors.
 */
#include "game/ui/ColorfulUIData.h"

#include "engine/scene/SceneObject.h"
#include "game/table/RoomThemes.h"

namespace {

constexpr Color alarmColor = Color::Hex(0xE0523C);
constexpr float darker = 0.7f;
constexpr float darkest = 0.45f;

}

void ColorfulUIData::Created() {
    // The first one stays; a later one removes its own object.
    if (I) {
        Object().Destroy();
        return;
    }
    I = this;
}

void ColorfulUIData::SetRoomColors(std::string_view roomName) {
    const RoomTheme& room = RoomThemes::Of(roomName);
    MainColor = room.wood;
    MainDarkerColor = room.wood * darker;
    MainDarkestColor = room.wood * darkest;
    SecondaryColor = room.glow;
    TransparentMainColor = room.wood.WithAlpha(0.9f);
    // The alpha is set after the darkening, so it is 0.6 whatever the multiplication does to it.
    TransparentSecondaryColor = (room.cloth * darkest).WithAlpha(0.6f);
    HaloGameUIColor = room.glow;
    HaloGameUIAlarmColor = alarmColor;
    // The menu colours change here too, but without the event, so its listeners are not told.
    TakeMenuColors(room);
}

void ColorfulUIData::SetMenuColors(std::string_view roomName) {
    const RoomTheme& room = RoomThemes::Of(roomName);
    TakeMenuColors(room);
    // Raised last, so that listeners read the new colours.
    ApplyRoomMenuColors.Raise();
}

void ColorfulUIData::TakeMenuColors(const RoomTheme& room) {
    RoomMainColor = room.glow;
    RoomTransparentColor = room.wood.WithAlpha(0.67f);
    RoomButtonMainColor = room.glow;
    RoomBackIconColor = Color::Named("ivory");
    RoomPrizeBackColor = room.wood * darker;
}

#pragma once
#include "engine/draw/Color.h"

struct RoomTheme;

// What lies over the table of a room: plates, lines, drop targets.
struct GameColors {
    Color MainColor;
    Color MainDarkerColor;
    Color MainDarkestColor;
    Color SecondaryColor;
    Color TransparentMainColor;
    Color TransparentSecondaryColor;
    Color HaloGameUIColor;
    Color HaloGameUIAlarmColor;
};

// What the menu takes on while it shows a room.
struct MenuColors {
    Color RoomMainColor;
    Color RoomTransparentColor;
    Color RoomButtonMainColor;
    Color RoomBackIconColor;
    Color RoomPrizeBackColor;
};

// All colours of the interface that change with the room. They are made of its wood, its cloth and its glow.
struct ThemeColors : GameColors, MenuColors {
    static ThemeColors Of(const RoomTheme& room);
};

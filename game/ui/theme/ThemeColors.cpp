/*
 * Makes the interface colours of a room from its wood, cloth and glow, darkened or given an alpha
 * where needed. The alarm colour and the ivory of the back icon are the same for each room.
 */
#include "game/ui/theme/ThemeColors.h"

#include "game/data/rooms/RoomThemes.h"

namespace {

constexpr Color alarmColor = Color::Hex(0xE0523C);
constexpr float darker = 0.7f;
constexpr float darkest = 0.45f;

}

ThemeColors ThemeColors::Of(const RoomTheme& room) {
    // The two inner braces fill the bases in the order of their declaration: GameColors, then
    // MenuColors.
    return {{.MainColor = room.wood,
             .MainDarkerColor = room.wood * darker,
             .MainDarkestColor = room.wood * darkest,
             .SecondaryColor = room.glow,
             .TransparentMainColor = room.wood.WithAlpha(0.9f),
             .TransparentSecondaryColor = (room.cloth * darkest).WithAlpha(0.6f),
             .HaloGameUIColor = room.glow,
             .HaloGameUIAlarmColor = alarmColor},
            {.RoomMainColor = room.glow,
             .RoomTransparentColor = room.wood.WithAlpha(0.67f),
             .RoomButtonMainColor = room.glow,
             .RoomBackIconColor = Color::Named("ivory"),
             .RoomPrizeBackColor = room.wood * darker}};
}

/*
 * Holds the one shared set of room colours, which a match replaces whole and without an event.
 */
#include "game/ui/theme/ColorfulUIData.h"

#include "engine/scene/SceneObject.h"
#include "game/data/rooms/RoomThemes.h"

void ColorfulUIData::Created() {
    if (I) {
        Object().Destroy();
        return;
    }
    I = this;
    SetRoomColors(RoomThemes::defaultRoom);
}

void ColorfulUIData::SetRoomColors(std::string_view roomName) {
    static_cast<ThemeColors&>(*this) = ThemeColors::Of(RoomThemes::Of(roomName));
}

void ColorfulUIData::SetMenuColors(std::string_view roomName) {
    // Copies only the menu part of the theme, so MainColor and the other match colours stay.
    static_cast<MenuColors&>(*this) = ThemeColors::Of(RoomThemes::Of(roomName));
    ApplyRoomMenuColors.Raise();
}

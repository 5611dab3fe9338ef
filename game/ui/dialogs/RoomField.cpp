/*
 * Paints a strip from the RoomTheme found by a room's name: the cloth runs from 1.2 times its
 * colour at the top to 0.7 at the bottom. The object must also hold a DialogColorfulUI, which gets
 * the same theme.
 */
#include "game/ui/dialogs/RoomField.h"

#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/ui/theme/DialogColorfulUI.h"

namespace {

constexpr float underTheLamp = 1.2f;
constexpr float beyondIt = 0.7f;

}

void RoomField::Fields(FieldList& f) {
    f("cloth", cloth);
    f("emblem", emblem);
    f("title", title);
}

void RoomField::Show(std::string_view roomName) {
    const RoomTheme& room = RoomThemes::Of(roomName);
    cloth->style.top = room.cloth * underTheLamp;
    cloth->style.bottom = room.cloth * beyondIt;
    emblem->picture = room.Emblem();
    title->text = room.name;
    Object().Get<DialogColorfulUI>()->SetData(room);
}

/*
 * Writes the colours of one room theme into materials. Show loads those of the menu and the table
 * by path and changes them in place, so whatever is drawn with them changes together; Paint fills
 * a single material that the caller hands in, and Show uses it for the menu picture too.
 */
#include "game/scenery/RoomColors.h"

#include "engine/draw/Material.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/scenery/RoomLoader.h"

void RoomColors::Created() {
    // Where there is a room loader, its loading calls Show, and the scene's own theme must not
    // paint over that.
    if (!RoomLoader::I) Show(theme);
}

void RoomColors::Paint(Material& picture, const RoomTheme& room) {
    picture.SetColor("_Color", room.cloth);
    picture.SetColor("_LowColor", room.wood);
    picture.SetColor("_PinColor", room.glow);
}

void RoomColors::Show(std::string_view room) {
    const RoomTheme& colors = RoomThemes::Of(room);
    Paint(*Material::Load("menu/Room"), colors); // the results lie on it
    Material::Load("table/Cloth")->SetColor("_Color", colors.cloth);
    Material& emblem = *Material::Load("table/Emblem");
    emblem.SetColor("_Color", colors.cloth);
    emblem.SetPicture("_MainTex", colors.WovenEmblem());
    Material::Load("table/DropTarget")->SetColor("_Color", colors.glow);

    Material& wood = *Material::Load("table/Wood");
    // One wood colour gives a light and a dark tone: a channel of 0.5 becomes 0.8 here and 0.375
    // in the next line.
    wood.SetColor("_Color", colors.wood * 1.6f);
    wood.SetColor("_LowColor", colors.wood * 0.75f);
    wood.SetColor("_PinColor", colors.glow);

    Material& boneyard = *Material::Load("table/Boneyard");
    boneyard.SetColor("_Color", colors.wood * 1.6f);
    boneyard.SetColor("_LowColor", colors.wood * 0.75f);
    boneyard.SetColor("_MarkColor", colors.cloth);
    boneyard.SetColor("_PinColor", colors.glow);
}

void RoomColors::Fields(FieldList& f) {
    f("theme", theme);
}

/*
 * Finds a room's theme by its exact name in the loaded RoomThemes asset, and builds the names of a
 * theme's pictures from the theme's own name.
 */
#include "game/data/rooms/RoomThemes.h"

#include "engine/text/Log.h"

#include <algorithm>
#include <cctype>

// Each run of characters that are not letters, digits included, becomes one dash: "ring-" with
// "Red & Blue" gives "ring-red-blue". The prefix must not be empty, because back() reads its last
// character.
Ref<Picture> RoomTheme::PictureNamed(std::string picture) const {
    for (const char letter : name) {
        if (std::isalpha(static_cast<unsigned char>(letter))) {
            picture += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
        } else if (picture.back() != '-') {
            picture += '-';
        }
    }
    return Picture::Load(picture);
}

void RoomTheme::Fields(FieldList& f) {
    f("name", name);
    f("type", type);
    f("cloth", cloth);
    f("wood", wood);
    f("glow", glow);
}

const std::vector<RoomTheme>& RoomThemes::All() {
    return LoadData<RoomThemes>("RoomThemes")->themes;
}

const RoomTheme& RoomThemes::Of(std::string_view room) {
    const auto found = std::ranges::find(All(), room, &RoomTheme::name);
    if (found != All().end()) return *found;
    Log::Warning("Couldn't find {} Room! Returning default Room Data.", room);
    // The asset has to contain a theme named defaultRoom for this.
    return *std::ranges::find(All(), defaultRoom, &RoomTheme::name);
}

// Unlike Of, an unknown room gives no warning here.
SceneType RoomThemes::TypeOf(std::string_view room) {
    const auto found = std::ranges::find(All(), room, &RoomTheme::name);
    return found == All().end() ? SceneType::ZozudoRuvizi : found->type;
}

void RoomThemes::Fields(FieldList& f) {
    f("themes", themes);
}

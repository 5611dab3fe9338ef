/*
 * Tints the backdrop of the search with the cloth colour of the chosen room; a scene type without
 * a theme gets the cloth of the default room.
 */
#include "game/menu/search/MatchmakingWindowBackground.h"

#include "engine/ui/Image.h"
#include "game/data/rooms/RoomThemes.h"

#include <algorithm>

void MatchmakingWindowBackground::Fields(FieldList& f) {
    f("backgroundImage", backgroundImage);
}

void MatchmakingWindowBackground::SetupImageBySceneType(SceneType sceneType) {
    const std::vector<RoomTheme>& rooms = RoomThemes::All();
    const auto room = std::ranges::find(rooms, sceneType, &RoomTheme::type);
    backgroundImage->color = (room != rooms.end() ? *room : RoomThemes::Of(RoomThemes::defaultRoom)).cloth;
}

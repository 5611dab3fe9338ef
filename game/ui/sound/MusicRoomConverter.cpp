/*
 * Looks up a room's music in a list filled through Fields; of two entries for one room, the first
 * in the list wins.
 */
#include "game/ui/sound/MusicRoomConverter.h"

#include <algorithm>

void MusicRoomConverter::Matching::Fields(FieldList& f) {
    f("key", key);
    f("value", value);
}

void MusicRoomConverter::Fields(FieldList& f) {
    f("sceneToMusicList", sceneToMusicList);
}

MusicType MusicRoomConverter::GetMusicTypeBySceneType(SceneType value) const {
    const auto found = std::ranges::find(sceneToMusicList, value, &Matching::key);
    return found == sceneToMusicList.end() ? MusicType::ZozudoRuvizi : found->value;
}

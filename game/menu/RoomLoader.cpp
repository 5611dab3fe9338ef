/*
 * Changes the look around the table to that of a named room. LoadRoom passes over the present name
 * unless forced, while LoadRoomForFirstEnter begins anew each time and leaves the end to the Load
 * routine.
 */
#include "game/menu/RoomLoader.h"

#include "engine/text/Log.h"
#include "game/table/RoomColors.h"
#include "game/table/RoomThemes.h"
#include "game/ui/theme/ColorfulUIData.h"

void RoomLoader::Created() {
    if (!I) I = this;
}

void RoomLoader::LoadRoom(const std::string& roomName, bool forceLoad) {
    if (roomName == currentName && !forceLoad) return;
    LoadRoomForFirstEnter(roomName);
}

void RoomLoader::LoadRoomForFirstEnter(const std::string& roomName) {
    Log::Info("Loading room: {}", roomName);
    // Otherwise a load still under way could raise OnRoomLoaded when its room has already been
    // replaced.
    Stop(loadingRoutine);
    currentName = roomName;
    isLoaded = false;
    if (ColorfulUIData::I) ColorfulUIData::I->SetMenuColors(roomName);
    loadingRoutine = Start(Load());
}

// The next frame is drawn in the new room.
Routine RoomLoader::Load() {
    RoomColors::Show(currentName);
    co_await EndOfFrame();
    isLoaded = true;
    OnRoomLoaded.Raise();
}

void RoomLoader::Clear() {
    Stop(loadingRoutine);
    // With no name kept, even the same room is loaded again by the next LoadRoom.
    currentName.clear();
}

std::string RoomLoader::GetRoomNameBySceneType(SceneType sceneType) const {
    std::string name;
    for (const RoomTheme& room : RoomThemes::All()) {
        // The search goes on after a match, so among several rooms of one type the last gives the
        // name.
        if (room.type == sceneType) name = room.name;
    }
    return name;
}

SceneType RoomLoader::GetSceneTypeByRoomName(std::string_view roomName) const {
    return RoomThemes::TypeOf(roomName);
}

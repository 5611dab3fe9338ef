/*
 * Changes the room by name. LoadRoom drops repeats and hands on to LoadRoomForFirstEnter, which
 * notes the name, sets the menu's colours and preview, and starts the routine Load. That paints
 * the table, waits until the preview has faded, and only then sets isLoaded and raises
 * OnRoomLoaded. Clear breaks a load off and brings the menu's backdrop back.
 */
#include "game/scenery/RoomLoader.h"

#include "engine/scene/SceneObject.h"
#include "engine/text/Log.h"
#include "game/data/Situation.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/scenery/RoomColors.h"
#include "game/scenery/RoomPreviewManager.h"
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
    // A load still under way belongs to the earlier request; if it went on, it would raise
    // OnRoomLoaded too early for this one.
    Stop(loadingRoutine);
    currentName = roomName;
    isLoaded = false;
    if (ColorfulUIData::I) ColorfulUIData::I->SetMenuColors(roomName);
    const bool isInMenu = Situation::PresentState() == GameState::MainMenu;
    // Comes before Load is started, so that the fade is already running when Load looks for it.
    if (isInMenu && RoomPreviewManager::Instance) RoomPreviewManager::Instance->ShowPreview(roomName);
    loadingRoutine = Start(Load());
}

// In the menu the room is there once it has faded in. At the table the next frame is drawn in it.
Routine RoomLoader::Load() {
    RoomColors::Show(currentName);
    co_await EndOfFrame();
    co_await While(
        [] { return RoomPreviewManager::Instance && RoomPreviewManager::Instance->InTransition(); });
    if (MainMenuScene) MainMenuScene->SetActive(false);
    isLoaded = true;
    OnRoomLoaded.Raise();
}

void RoomLoader::Clear() {
    Stop(loadingRoutine);
    // With the name empty, a later LoadRoom for the same room is not taken for a repeat.
    currentName.clear();
    if (MainMenuScene) MainMenuScene->SetActive(true);
    if (RoomPreviewManager::Instance) RoomPreviewManager::Instance->Hide();
}

std::string RoomLoader::GetRoomNameBySceneType(SceneType sceneType) const {
    // The loop does not stop at a match, so if several rooms have the type, the last one's name is
    // returned.
    std::string name;
    for (const RoomTheme& room : RoomThemes::All()) {
        if (room.type == sceneType) name = room.name;
    }
    return name;
}

SceneType RoomLoader::GetSceneTypeByRoomName(std::string_view roomName) const {
    return RoomThemes::TypeOf(roomName);
}

#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/data/rooms/SceneType.h"

#include <string>
#include <string_view>

// Dresses the place around the table as the room that is played in.
class RoomLoader : public Component {
public:
    static inline Ref<RoomLoader> I;

    Event<> OnRoomLoaded;
    Ref<SceneObject> MainMenuScene; // what lies behind the menu where there is no room

    // Does nothing for the present room, unless forced.
    void LoadRoom(const std::string& roomName, bool forceLoad = false);
    void LoadRoomForFirstEnter(const std::string& roomName);
    void Clear();
    bool IsLoaded() const { return isLoaded; }
    const std::string& CurrentName() const { return currentName; }

    // Empty if no room has this theme.
    std::string GetRoomNameBySceneType(SceneType sceneType) const;
    SceneType GetSceneTypeByRoomName(std::string_view roomName) const;

protected:
    void Created() override;

private:
    Routine Load();

    std::string currentName;
    bool isLoaded = false;
    Handle loadingRoutine;
};

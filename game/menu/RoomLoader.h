#pragma once
#include "engine/draw/Color.h"
#include "engine/scene/Classes.h"
#include "engine/scene/Event.h"
#include "game/menu/SceneType.h"

#include <string>
#include <string_view>
#include <vector>

// What a room is called, on the server too, and how it looks.
struct RoomSceneData {
    std::string RoomName;
    SceneType roomType = SceneType::ZozudoRuvizi;
    Color cloth;
    Color wood;
    Color glow;

    void Fields(FieldList& f);
};

// assets/config/RoomThemes.xml
class RoomThemes : public DataAsset {
public:
    using DataAsset::DataAsset;

    std::vector<RoomSceneData> rooms;

    void Fields(FieldList& f) override { f("rooms", rooms); }
};

// Dresses the place around the table as the room that is played in.
class RoomLoader : public Component {
public:
    static constexpr std::string_view defaultRoomName = "Zozudo Ruvizi";
    static inline Ref<RoomLoader> I;

    Event<> OnRoomLoaded;

    // Does nothing for the present room, unless forced.
    void LoadRoom(const std::string& roomName, bool forceLoad = false);
    void LoadRoomForFirstEnter(const std::string& roomName);
    void Clear();
    bool IsLoaded() const { return isLoaded; }
    const std::string& CurrentName() const { return currentName; }

    // Empty if no room has this theme.
    std::string GetRoomNameBySceneType(SceneType sceneType) const;
    SceneType GetSceneTypeByRoomName(std::string_view roomName) const;
    // The first room's for a name that is not known; null if the table has not even that one.
    const RoomSceneData* GetRoomData(std::string_view roomName) const;

protected:
    void Created() override;

private:
    Routine Load();

    Ref<RoomThemes> themes;
    std::string currentName;
    bool isLoaded = false;
    Handle loadingRoutine;
};

/*
 * Checks that a RoomLoader turns a scene type into a room name and that name back into the same
 * type, which also rules out that two types share a name.
 */
#include "game/scenery/RoomLoader.h"
#include "engine/scene/EnumNames.h"
#include "engine/scene/SceneObject.h"
#include "game/core/AllClasses.h"

#include <gtest/gtest.h>

TEST(RoomLoader, finds_each_theme_by_the_name_of_its_room) {
    AddAllClasses();
    const RoomLoader& rooms = SceneObject::New("rooms").Add<RoomLoader>();
    // The types are walked by number, so one placed after ArabianNight would not be checked.
    for (int i = 0; i <= static_cast<int>(SceneType::ArabianNight); ++i) {
        const auto theme = static_cast<SceneType>(i);
        const std::string name = rooms.GetRoomNameBySceneType(theme);
        EXPECT_FALSE(name.empty()) << EnumNames<SceneType>::Of(theme);
        EXPECT_EQ(rooms.GetSceneTypeByRoomName(name), theme) << name;
    }
    // What the server and the game agree upon.
    EXPECT_EQ(rooms.GetRoomNameBySceneType(SceneType::ZozudoRuvizi), "Zozudo Ruvizi");
    EXPECT_EQ(rooms.GetRoomNameBySceneType(SceneType::RockNRoll), "Rock 'n' Roll");
    EXPECT_EQ(rooms.GetRoomNameBySceneType(SceneType::ZezedaRirav), "Zezeda Rirav");
    // An unknown name is no error: it falls back to this type.
    EXPECT_EQ(rooms.GetSceneTypeByRoomName("no such room"), SceneType::ZozudoRuvizi);
}

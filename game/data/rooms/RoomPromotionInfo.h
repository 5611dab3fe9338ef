#pragma once
#include "game/data/rooms/SceneType.h"

#include <string_view>

// A room that a message or a link led the player to.
struct RoomPromotionInfo {
    static constexpr std::string_view RoomNameKey = "roomName";
    static constexpr std::string_view RoomPlayerCountKey = "playerCount";

    int playerCount = 0;
    SceneType sceneType = SceneType::ZozudoRuvizi;

    // By its name in any letter case. The first theme if there is none of this name.
    static SceneType SceneTypeOf(std::string_view name);
};

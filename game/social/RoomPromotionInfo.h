#pragma once
#include "game/table/SceneType.h"

// A room that a message or a link led the player to.
struct RoomPromotionInfo {
    int playerCount = 0;
    SceneType sceneType = SceneType::ZozudoRuvizi;
};

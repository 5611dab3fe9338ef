#pragma once
#include "game/bots/AiLogicSetting.h"
#include "game/data/rooms/Difficulty.h"

#include <array>

// How well a bot plays: how often it passes over a good move that it has found.
struct Settings {
    Difficulty difficulty = Difficulty::Easy;
    float chanceToMissAction = 0;
    float chanceToMissGoodAction = 0;

    static const Settings& GetSettingByDifficulty(Difficulty difficulty);
    // Among equally good tiles it takes the one that leaves it more choice.
    bool IsCareful() const { return difficulty != Difficulty::Easy; }
};

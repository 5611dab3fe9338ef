#pragma once
#include "game/data/rooms/Difficulty.h"

#include <string>

class LocalizationHelper {
public:
    // What a bot is called at the table.
    static std::string GetLocalizedAiName(Difficulty aiLevel);
};

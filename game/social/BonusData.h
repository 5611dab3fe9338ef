#pragma once
#include <string>

// A bonus that a link or a message promised the player.
struct BonusData {
    std::string bonusId;
    std::string action;
};

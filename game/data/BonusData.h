#pragma once
#include "engine/scene/Fields.h"

#include <string>

// A gift that a link or a message promises the player, and the small game to which it leads him, if any.
struct BonusData {
    std::string bonusId;
    std::string action;
    std::string userId = {}; // whose it is, once somebody has been offered it

    std::string ToString() const { return bonusId + " " + action; }

    void Fields(FieldList& f) {
        f("bonusId", bonusId);
        f("action", action);
        f("userId", userId);
    }
};

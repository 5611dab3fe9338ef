#pragma once
#include "game/ui/windows/TabPageBehavior.h"

// What lies behind a tab of the player's screen.
class TabPlayerInfoPageBehavior : public TabPageBehavior {
public:
    void ShowAtOnce(bool isSeen); // or hide it
};

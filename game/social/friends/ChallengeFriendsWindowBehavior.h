#pragma once
#include "game/menu/PanelWindow.h"

// The screen of the menu with the friends whom the player can challenge.
class ChallengeFriendsWindowBehavior : public PanelWindow {
public:
    ::WindowType WindowType() const override { return ::WindowType::ChallengeFriendScreen; }
};

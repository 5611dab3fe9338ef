#pragma once
#include "game/menu/PanelWindow.h"

// Who the player is: his portrait, his name, his level and his country.
class PlayerFullscreenWindowBehavior : public PanelWindow {
public:
    ::WindowType WindowType() const override { return ::WindowType::PlayerScreen; }
};

#pragma once
#include "game/ui/WindowType.h"

#include <functional>

// How the main menu is entered after a match.
struct MainMenuStateEnterConfig {
    WindowType targetWindow = WindowType::None;
    std::function<void()> OnComplete; // once the menu is there
};

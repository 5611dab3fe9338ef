#pragma once
#include "engine/scene/Callback.h"
#include "game/data/WindowType.h"

// How the main menu is entered after a match.
struct MainMenuStateEnterConfig {
    WindowType targetWindow = WindowType::None;
    Callback<> OnComplete; // once the menu is there; of a service, since the match's scene has ended by then
};

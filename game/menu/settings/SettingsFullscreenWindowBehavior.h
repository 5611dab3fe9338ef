#pragma once
#include "game/menu/PanelWindow.h"

// The screen of the settings.
class SettingsFullscreenWindowBehavior : public PanelWindow {
public:
    ::WindowType WindowType() const override { return ::WindowType::Setting; }
};

#pragma once
#include "game/menu/PanelWindow.h"

class GetFreeChipsDialog;

// The menu's window with free chips. It shows the page with the four videos, or the older one.
class FreeChipsFullscreenWindowBehavior : public PanelWindow {
public:
    ::WindowType WindowType() const override { return ::WindowType::FreeChips; }

    void ShowWindow() override;

    void Fields(FieldList& f) override;

private:
    Ref<GetFreeChipsDialog> freeChipsDialog; // the older one
};

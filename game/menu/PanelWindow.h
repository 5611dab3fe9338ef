#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

class Animator;

// A screen of the menu that comes as a panel in front of it and goes again by its cross. Its animator has the
// states ShowWindow and HideWindow.
class PanelWindow : public FullscreenWindowBehavior {
public:
    void ShowWindow() override;
    void HideWindow() override;

    void Fields(FieldList& f) override;

protected:
    Ref<Animator> animator;

private:
    void EndHide();

    Handle hiding;
};

#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

class Animator;
class HiLoBonesContainer;

// The menu's window with the game Higher or Lower. It is a new one each time it opens.
class HiLoFullscreenWindowBehavior : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return ::WindowType::HiLoMinigame; }

    void ShowWindow() override;
    void HideWindow() override;

    void Fields(FieldList& f) override;

private:
    Routine Open();
    void EndHide();

    Ref<HiLoBonesContainer> bonesQuadContainer;
    Ref<Animator> animator;
    Handle hiding;
};

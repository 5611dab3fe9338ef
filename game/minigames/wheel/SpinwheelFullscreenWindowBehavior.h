#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

class Animator;
class SpinwheelWindow;

// The screen of the big wheel. It is a scene over the menu, which goes with it.
class SpinwheelFullscreenWindowBehavior : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return ::WindowType::SpinwheelMiniGame; }

    void ShowWindow() override;
    void HideWindow() override;

    void Fields(FieldList& f) override;

protected:
    void Destroyed() override;

private:
    bool CanPlay() const;
    Routine Show();
    void EndHide() { FullscreenWindowBehavior::HideWindow(); }

    Ref<SpinwheelWindow> window;
    Ref<Animator> animator; // has the states ShowWindow and HideWindow
};

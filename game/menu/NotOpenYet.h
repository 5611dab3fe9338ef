#pragma once
#include "game/ui/windows/FullscreenWindowBehavior.h"

class Animator;

// Stands where a screen of the menu will be, says so, and leads back.
class NotOpenYet : public FullscreenWindowBehavior {
public:
    ::WindowType WindowType() const override { return type; }

    void HideWindow() override;
    void Leave();

    void Fields(FieldList& f) override;

private:
    ::WindowType type = ::WindowType::None;
    Ref<Animator> animator;
};

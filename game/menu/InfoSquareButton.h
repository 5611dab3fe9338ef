#pragma once
#include "engine/scene/Component.h"
#include "game/ui/windows/WindowType.h"

// The cross of the menu's screens: one step back on the player's way. In the settings it first leads back to
// their first tab, and before a running mini-game is left, the player is asked.
class InfoSquareButton : public Component {
public:
    bool isInteractable = true;

    bool IsCross() const { return isCross; }

    void Press();
    void Enable() { isInteractable = true; }
    void Disable() { isInteractable = false; }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Enabled() override { Enable(); }

private:
    void TakeScreen(WindowType) { isCross = true; }

    bool isCross = false; // not before the first screen has come
};

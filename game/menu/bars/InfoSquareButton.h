#pragma once
#include "engine/scene/Component.h"

// The cross of the menu's screens: one step back on the player's way. In the settings it first leads back to
// their first tab, and before a running mini-game is left, the player is asked.
class InfoSquareButton : public Component {
public:
    bool isInteractable = true;

    void Press();

    void Fields(FieldList& f) override;

protected:
    void Enabled() override { isInteractable = true; }
};

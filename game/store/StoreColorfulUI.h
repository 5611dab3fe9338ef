#pragma once
#include "game/ui/theme/MenuColorfulUI.h"

// Paints parts of the store in the colours of the room that the player came from. They have them as soon as
// they are seen.
class StoreColorfulUI : public MenuColorfulUI {
public:
    void UpdateColours() override;

protected:
    void Enabled() override { UpdateColours(); }
};

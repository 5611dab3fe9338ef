#pragma once
#include "engine/scene/Component.h"

// Goes on with what the big wheel holds up: a light game, once a day, and then whatever else hears that the
// wheel has closed. All of it waits until the player is back at the menu's cards, as he may have gone from
// the wheel to the store.
class AfterSpinwheel : public Component {
public:
    void WheelHasGone();

private:
    Routine GoOn();

    Handle goingOn;
};

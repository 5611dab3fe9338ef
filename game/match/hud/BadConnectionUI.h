#pragma once
#include "engine/scene/Animator.h"

// The sign for the player's own bad connection. It pulses as long as it is shown.
class BadConnectionUI : public Component {
protected:
    void Enabled() override { Object().Get<Animator>()->Fire("Pulsing"); }
};

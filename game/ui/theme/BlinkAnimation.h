#pragma once
#include "engine/scene/Animator.h"

// Something that draws the eye when it is told to, such as the cup to which the stakes fly. One whose
// animator is switched off at first begins to blink by itself after some seconds, not all at the same time.
class BlinkAnimation : public Component {
public:
    void Pulse();

protected:
    void Created() override { anim = Object().Get<Animator>(); }
    void Enabled() override;

private:
    Routine BlinkLater();

    Ref<Animator> anim; // with a state "Pulse"
};

#pragma once
#include "engine/scene/Component.h"

// Something that draws the eye when it is told to, such as the cup to which the stakes fly.
class BlinkAnimation : public Component {
public:
    void Pulse();
};

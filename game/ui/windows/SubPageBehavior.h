#pragma once
#include "engine/scene/Component.h"

// A page of a screen. It is made ready each time before it is shown.
class SubPageBehavior : public Component {
public:
    virtual void Prepare() = 0;
};

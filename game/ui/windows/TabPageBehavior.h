#pragma once
#include "engine/scene/Component.h"

// A page that tabs lead to. It moves the way in which the player goes through them.
class TabPageBehavior : public Component {
public:
    virtual void Show(bool isNext) = 0;
    virtual void Hide(bool isNext) = 0;
};

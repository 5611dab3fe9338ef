#pragma once
#include "engine/scene/Component.h"

// Puts its object, a picture in the world, as far away from the main camera as it just fills the view.
class SpaceImage : public Component {
protected:
    void Created() override;
};

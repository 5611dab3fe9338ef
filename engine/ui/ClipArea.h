#pragma once
#include "engine/scene/Component.h"

// Hides whatever of its object's children lies outside its rectangle, also from pointers.
class ClipArea : public Component {
protected:
    void Enabled() override;
    void Disabled() override;
};

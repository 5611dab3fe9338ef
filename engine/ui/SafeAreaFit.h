#pragma once
#include "engine/scene/Component.h"

// Lays its object over the part of the screen that no notch or round corner covers. Each side can be left
// out.
class SafeAreaFit : public Component {
public:
    bool left = true;
    bool top = true;
    bool right = true;
    bool bottom = true;

    void Fields(FieldList& f) override;
};

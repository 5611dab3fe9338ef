#pragma once
#include "engine/ui/Layout.h"

// Children side by side, from left to right.
class Row : public Layout {
public:
    float gap = 0;

    float ContentWidth() override;
    float ContentHeight(float width) override;

    void Fields(FieldList& f) override;
};

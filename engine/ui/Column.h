#pragma once
#include "engine/ui/Layout.h"

// Children one below the other, from the top.
class Column : public Layout {
public:
    float gap = 0;

    float ContentWidth() override;
    float ContentHeight(float width) override;

    void Fields(FieldList& f) override;
};

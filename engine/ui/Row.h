#pragma once
#include "engine/ui/LineLayout.h"

// Children side by side, from left to right.
class Row : public LineLayout {
public:
    Row() : LineLayout(0) {}
};

#pragma once
#include "engine/ui/LineLayout.h"

// Children one below the other, from the top.
class Column : public LineLayout {
public:
    Column() : LineLayout(1) {}
};

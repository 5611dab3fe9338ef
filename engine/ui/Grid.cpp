#include "engine/ui/Grid.h"

float Grid::ContentWidth() {
    return 0;
}

float Grid::ContentHeight(float) {
    return 0;
}

void Grid::Fields(FieldList& f) {
    Layout::Fields(f);
    f("cell", cell);
    f("gap", gap);
    f("columns", columns);
}

/*
 * Reports a content size of zero and offers gap to templates.
 */
#include "engine/ui/Column.h"

float Column::ContentWidth() {
    return 0;
}

float Column::ContentHeight(float) {
    return 0;
}

void Column::Fields(FieldList& f) {
    Layout::Fields(f);
    f("gap", gap);
}

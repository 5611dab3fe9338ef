/*
 * Adds the gap to the fields that Layout lists.
 */
#include "engine/ui/Row.h"

float Row::ContentWidth() {
    return 0;
}

float Row::ContentHeight(float) {
    return 0;
}

void Row::Fields(FieldList& f) {
    Layout::Fields(f);
    f("gap", gap);
}

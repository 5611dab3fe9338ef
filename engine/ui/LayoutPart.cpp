/*
 * Lists what a template can set for one child.
 */
#include "engine/ui/LayoutPart.h"

void LayoutPart::Fields(FieldList& f) {
    f("preferred", preferred);
    f("stretch", stretch);
    f("isIgnored", isIgnored);
}

#include "engine/ui/FitContent.h"

void FitContent::Fields(FieldList& f) {
    f("fitsWidth", fitsWidth);
    f("fitsHeight", fitsHeight);
    f("padding", padding);
    f("minimum", minimum);
    f("maximum", maximum);
}

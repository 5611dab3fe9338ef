#include "engine/ui/Panel.h"

bool Panel::IsOutdated() {
    return style != drawnStyle || fraction != drawnFraction;
}

void Panel::Draw(Brush&) {
    drawnStyle = style;
    drawnFraction = fraction;
}

// The style comes first, so that a template can change a part of it.
void Panel::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("style", style);
    style.Parts(f);
    f("fraction", fraction);
}

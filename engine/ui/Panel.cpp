#include "engine/ui/Panel.h"

#include "engine/ui/Brush.h"

bool Panel::IsOutdated() {
    return style != paintedStyle || fraction != paintedFraction;
}

void Panel::Paint(Brush& brush) {
    paintedStyle = style;
    paintedFraction = fraction;
    brush.PaintPanel(Object().Rectangle(), style, color, fraction);
}

// The style comes first, so that a template can change a part of it.
void Panel::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("style", style);
    style.Parts(f);
    f("fraction", fraction);
}

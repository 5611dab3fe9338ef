/*
 * Connects a panel's look with the named styles kept by Styles, and mixes two looks. As a value in
 * a template a style is read and printed by its name, while Parts lets single parts be set on top
 * of it.
 */
#include "engine/ui/PanelStyle.h"

#include "engine/ui/Styles.h"

const PanelStyle& PanelStyle::Named(std::string_view name) {
    return Styles::Panel(name);
}

void PanelStyle::Parts(FieldList& f) {
    f("top", top);
    f("bottom", bottom);
    f("radius", radius);
    f("border", border);
    f("borderColor", borderColor);
    f("edge", edge);
    f("edgeColor", edgeColor);
    f("shadow", shadow);
    f("shadowBlur", shadowBlur);
    f("shadowColor", shadowColor);
}

PanelStyle Lerp(const PanelStyle& from, const PanelStyle& to, float t) {
    // Whatever is not mixed below, the name included, is that of the second from the start, even
    // at t = 0.
    PanelStyle style = to;
    style.top = Lerp(from.top, to.top, t);
    style.bottom = Lerp(from.bottom, to.bottom, t);
    style.borderColor = Lerp(from.borderColor, to.borderColor, t);
    style.edgeColor = Lerp(from.edgeColor, to.edgeColor, t);
    style.shadowColor = Lerp(from.shadowColor, to.shadowColor, t);
    return style;
}

bool ParseValue(std::string_view text, PanelStyle& style) {
    const PanelStyle* found = Styles::FindPanel(text);
    // An unknown name leaves the style as it was and returns false.
    if (found) style = *found;
    return found;
}

std::string PrintValue(const PanelStyle& style) {
    return style.name;
}

/*
 * Moves and recolours a panel and its labels by one number, depth, from 0 at rest to 1 when
 * pressed. Frame lets depth follow the control and hands it to Sink, which sets the height and
 * calls Show. Show derives the panel's look afresh from the style fields, which stay unchanged.
 */
#include "engine/ui/ButtonFace.h"

#include "engine/ui/Motion.h"
#include "engine/ui/Panel.h"

#include <algorithm>

namespace {

constexpr float fullDepth = 6;
constexpr float pressedLight = 0.9f;

}

void ButtonFace::Created() {
    control = Object().GetUp<Control>();
    panel = Object().Get<Panel>();
}

void ButtonFace::Enabled() {
    restHeight = Object().Offset().y;
    isDisabled = control && !control->isInteractable;
    Sink(depth);
}

void ButtonFace::Disabled() {
    Sink(0);
}

void ButtonFace::Frame() {
    if (!control) return;
    const bool isPressed = control->IsPressed();
    float newDepth = depth;
    if (control->IsActive() &&
        Motion::Approach(newDepth, isPressed ? 1 : 0, isPressed ? Motion::downSeconds : Motion::upSeconds)) {
        Sink(newDepth);
    }
    // Up to date while isDisabled is the opposite of isInteractable and the style is the one last
    // shown.
    if (isDisabled != control->isInteractable && shownStyle == style) return;
    isDisabled = !control->isInteractable;
    Show();
}

void ButtonFace::Sink(float newDepth) {
    const glm::vec2 offset = Object().Offset();
    // Read only at rest: a sunk offset already includes the shift, and the button would creep down
    // with each step.
    if (depth == 0) restHeight = offset.y;
    depth = newDepth;
    Object().SetOffset({offset.x, restHeight - fullDepth * depth});
    Show();
}

void ButtonFace::Show() {
    shownStyle = style;
    const bool looksDisabled = isDisabled && disabledStyle.name != style.name;
    // At a depth of 0.5 the light is 0.95, the face lies 3 units lower and an edge of 10 shrinks
    // to 7.
    const float light = 1 - (1 - pressedLight) * depth;
    PanelStyle now = looksDisabled ? disabledStyle : style;
    now.top = now.top * light;
    now.bottom = now.bottom * light;
    now.borderColor = now.borderColor * light;
    now.edge = std::max(now.edge - fullDepth * depth, 0.0f);
    now.shadowColor.a *= 1 - depth;
    panel->style = now;
    ShowInk(looksDisabled, light);
}

// At rest the labels' colours are left to whoever sets them.
void ButtonFace::ShowInk(bool looksDisabled, float light) {
    const bool isAtRest = !looksDisabled && light == 1;
    // Noted once on leaving rest, so that dimming starts from the labels' own colours and does not
    // add up.
    if (normalInk.empty() && !isAtRest) {
        for (const Ref<Graphic>& graphic : ink) normalInk.push_back(graphic->color);
    }
    for (std::size_t i = 0; i < normalInk.size(); ++i) {
        ink[i]->color = looksDisabled ? disabledInk : normalInk[i] * light;
    }
    if (isAtRest) normalInk.clear();
}

void ButtonFace::Fields(FieldList& f) {
    f("style", style);
    f("disabledStyle", disabledStyle);
    f("disabledInk", disabledInk);
    f("ink", ink);
    f("depth", depth);
}

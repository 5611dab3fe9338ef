#include "engine/ui/ButtonFace.h"

#include "engine/ui/Motion.h"
#include "engine/ui/Panel.h"

#include <algorithm>
#include <utility>

namespace {

constexpr float fullDepth = 6;
constexpr float pressedLight = 0.9f;

}

void ButtonFace::Created() {
    control = Object().GetUp<Control>();
    panel = Object().Get<Panel>();
}

void ButtonFace::Enabled() {
    Sink(0);
    Show();
}

void ButtonFace::Frame() {
    if (!control || !panel) return;
    const bool isPressed = control->IsPressed();
    float newDepth = depth;
    if (Motion::Approach(newDepth, isPressed ? 1 : 0, isPressed ? Motion::downSeconds : Motion::upSeconds)) {
        Sink(newDepth);
    }
    if (isDisabled == control->isInteractable) SetDisabled(!control->isInteractable);
    if (!(shownStyle == style)) Show();
}

void ButtonFace::Sink(float newDepth) {
    const glm::vec2 offset = Object().Offset();
    if (depth == 0) restHeight = offset.y;
    depth = newDepth;
    Object().SetOffset({offset.x, restHeight - fullDepth * depth});
    Show();
}

void ButtonFace::SetDisabled(bool isNow) {
    isDisabled = isNow;
    if (!disabledStyle.name.empty()) SwapInk();
    Show();
}

// The labels' own colours wait in the list while the disabled one is shown.
void ButtonFace::SwapInk() {
    if (isDisabled) normalInk.assign(ink.size(), disabledInk);
    for (std::size_t i = 0; i < normalInk.size(); ++i) std::swap(ink[i]->color, normalInk[i]);
}

void ButtonFace::Show() {
    shownStyle = style;
    PanelStyle now = isDisabled && !disabledStyle.name.empty() ? disabledStyle : style;
    const float light = 1 - (1 - pressedLight) * depth;
    now.top = now.top * light;
    now.bottom = now.bottom * light;
    now.borderColor = now.borderColor * light;
    now.edge = std::max(now.edge - fullDepth * depth, 0.0f);
    now.shadowColor.a *= 1 - depth;
    panel->style = now;
}

void ButtonFace::Fields(FieldList& f) {
    f("style", style);
    f("disabledStyle", disabledStyle);
    f("disabledInk", disabledInk);
    f("ink", ink);
}

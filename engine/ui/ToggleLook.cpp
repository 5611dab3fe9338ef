/*
 * Follows the toggle above it: Created subscribes Turn to its changes, and Enabled catches up with
 * the present state without a visible fade.
 */
#include "engine/ui/ToggleLook.h"

#include "engine/ui/Motion.h"
#include "engine/ui/Toggle.h"

void ToggleLook::Created() {
    Object().GetUp<Toggle>()->OnChanged.Add(this, &ToggleLook::Turn);
}

void ToggleLook::Enabled() {
    Turn(Object().GetUp<Toggle>()->Value());
    fade.Finish();
}

void ToggleLook::Turn(bool isOn) {
    if (mark) mark->SetActive(isOn);
    if (!ink) return;
    // An older fade still under way would write to the same colour as the new one.
    fade.Stop();
    fade = Tween::Field(*ink, &Graphic::color, isOn ? onColor : offColor, Motion::toggleSeconds).InRealTime();
}

void ToggleLook::Fields(FieldList& f) {
    f("mark", mark);
    f("ink", ink);
    f("onColor", onColor);
    f("offColor", offColor);
}

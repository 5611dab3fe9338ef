#include "engine/ui/Control.h"

#include "engine/ui/GroupOpacity.h"

bool Control::Reacts() const {
    return isInteractable && IsActive() && GroupOpacity::IsInteractive(Object());
}

void Control::PointerDown(const PointerEvent&) {
    isDown = isOver = Reacts();
}

void Control::PointerUp(const PointerEvent&) {
    isDown = false;
}

void Control::PointerEnter(const PointerEvent&) {
    isOver = true;
}

void Control::PointerExit(const PointerEvent&) {
    isOver = false;
}

void Control::Disabled() {
    isDown = isOver = false;
}

void Control::Fields(FieldList& f) {
    f("isInteractable", isInteractable);
    f.Action("SetInteractable", &Control::SetInteractable);
}

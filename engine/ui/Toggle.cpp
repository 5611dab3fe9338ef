/*
 * Holds an on/off state that clicks and the SetValue action change. A toggle in a group leaves the
 * decision to ToggleGroup::Choose, which calls Change back on it and on the toggle that was on
 * before.
 */
#include "engine/ui/Toggle.h"

#include "engine/ui/ToggleGroup.h"

void Toggle::Created() {
    if (!group) group = Object().GetUp<ToggleGroup>();
    if (group) group->Add(*this);
}

void Toggle::Destroyed() {
    if (group) group->Remove(*this);
}

void Toggle::SetValue(bool newValue) {
    if (newValue == value) return;
    if (group) return group->Choose(*this, newValue);
    Change(newValue);
}

void Toggle::Change(bool newValue) {
    value = newValue;
    changed.Run(value);
    OnChanged.Raise(value);
}

void Toggle::PointerClick(const PointerEvent&) {
    if (Reacts()) SetValue(!value);
}

void Toggle::Fields(FieldList& f) {
    Control::Fields(f);
    f("value", value);
    f("group", group);
    f("changed", changed);
    f.Action("SetValue", &Toggle::SetValue);
}

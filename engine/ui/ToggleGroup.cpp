/*
 * Switches the old toggle off when another is chosen, and reports the index of the one that is on
 * once both have changed.
 */
#include "engine/ui/ToggleGroup.h"

#include "engine/ui/Toggle.h"

#include <algorithm>

void ToggleGroup::Add(Toggle& toggle) {
    toggles.push_back(&toggle);
}

void ToggleGroup::Remove(Toggle& toggle) {
    std::erase(toggles, Ref<Toggle>(&toggle));
}

int ToggleGroup::Value() const {
    const auto isOn = [](const Ref<Toggle>& toggle) { return toggle->Value(); };
    const auto found = std::find_if(toggles.begin(), toggles.end(), isOn);
    return found == toggles.end() ? -1 : static_cast<int>(found - toggles.begin());
}

Ref<Toggle> ToggleGroup::Chosen() const {
    const int index = Value();
    return index < 0 ? nullptr : toggles[static_cast<std::size_t>(index)];
}

void ToggleGroup::SetValue(int index) {
    // A negative index becomes a huge one in the cast, so at throws for it just as for one past
    // the end.
    toggles.at(static_cast<std::size_t>(index))->SetValue(true);
}

void ToggleGroup::Choose(Toggle& toggle, bool isOn) {
    if (!isOn && !mayBeEmpty) return;
    // Has to be found before toggle changes, as Value takes the first that is on. With 0 on and 2
    // chosen, 0 goes off, 2 goes on, and listeners of the group get 2.
    const Ref<Toggle> old = Chosen();
    if (isOn && old) old->Change(false);
    toggle.Change(isOn);
    const int index = Value();
    changed.Run(static_cast<double>(index));
    OnChanged.Raise(index);
}

void ToggleGroup::Fields(FieldList& f) {
    f("mayBeEmpty", mayBeEmpty);
    f("changed", changed);
    f.Action("SetValue", &ToggleGroup::SetValue);
}

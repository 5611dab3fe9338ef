#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <vector>

class Toggle;

// Toggles of which one is on at a time: switching one on switches the others off.
class ToggleGroup : public Component {
public:
    bool mayBeEmpty = false; // pressing the one that is on switches it off
    Actions changed;         // with the index of the one that is on, or -1
    Event<int> OnChanged;

    // The one that is on. They stand in the order in which they were first shown.
    Ref<Toggle> Chosen() const;
    int Value() const;
    void SetValue(int index);
    const std::vector<Ref<Toggle>>& Toggles() const { return toggles; }

    void Fields(FieldList& f) override;

private:
    friend class Toggle;

    void Add(Toggle& toggle);
    void Remove(Toggle& toggle);
    void Choose(Toggle& toggle, bool isOn);

    std::vector<Ref<Toggle>> toggles;
};

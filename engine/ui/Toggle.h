#pragma once
#include "engine/scene/Actions.h"
#include "engine/scene/Event.h"
#include "engine/ui/Control.h"

class ToggleGroup;

// Something that is on or off. In a group, at most one is on: a tab, a language.
class Toggle : public Control, public IPointerClick {
public:
    Actions changed; // with the new state
    Event<bool> OnChanged;
    Ref<ToggleGroup> group; // the nearest around it if none is set

    bool Value() const { return value; }
    void SetValue(bool newValue);

    void PointerClick(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Destroyed() override;

private:
    friend class ToggleGroup;

    void Change(bool newValue);

    bool value = false;
};

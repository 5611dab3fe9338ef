#pragma once
#include "engine/ui/PassedDrag.h"
#include "engine/ui/Toggle.h"

// A switch: for the sound, or for how the game is played. A tap turns it over, and its knob can be dragged to
// the other side.
class ToggleSlider : public Toggle, public IDragBegin, public IDrag, public IDragEnd {
public:
    // The player has turned it over. Who only shows how things stand sets the value, and nothing is heard.
    Event<bool> OnToggleChange;

    bool IsOn() const { return Value(); }

    void PointerClick(const PointerEvent& event) override;
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

private:
    void SwitchValue(bool isOn);

    PassedDrag passedDrag;
};

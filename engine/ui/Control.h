#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

// The base of what reacts to a finger: buttons, toggles, sliders, fields.
class Control : public Component,
                public IPointerDown,
                public IPointerUp,
                public IPointerEnter,
                public IPointerExit {
public:
    bool isInteractable = true;

    // Whether a finger has an effect now: neither it nor a group around it is switched off.
    bool Reacts() const;
    // A finger went down on it and is over it. One that leaves and comes back presses it again.
    bool IsPressed() const { return isDown && isOver && isInteractable; }

    void SetInteractable(bool isNow) { isInteractable = isNow; }

    // Fingers are not precise: a control smaller than 96 x 96 units is also touched a little beside it.
    bool IsTouchedAt(glm::vec2 screenPoint) const;
    // The small control that a finger means when it goes down beside it, on something that takes no clicks.
    static Ref<Control> Beside(glm::vec2 screenPoint, Ref<SceneObject> hit);

    void PointerDown(const PointerEvent& event) override;
    void PointerUp(const PointerEvent& event) override;
    void PointerEnter(const PointerEvent& event) override;
    void PointerExit(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Disabled() override;

private:
    bool isDown = false;
    bool isOver = false;
};

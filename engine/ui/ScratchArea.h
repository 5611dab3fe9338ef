#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

// Where a finger scratches: a card with one or many covers. The line begins as soon as the finger is down,
// wherever that is on the object. Buttons on it stay buttons. One finger scratches at a time.
class ScratchArea : public Component, public IDragCatch, public IDragBegin, public IDrag, public IDragEnd {
public:
    Ref<SceneObject> coin; // lies under the finger, and where it was put at all other times

    Event<const PointerEvent&> OnPressed; // before anything is scratched
    Event<const PointerEvent&> OnStroke;  // the line goes on by the event's change

    bool IsPressed() const { return finger != nobody; }
    glm::vec2 Place() const { return place; } // of the finger on the screen, also when it has left

    bool CatchesDrag(const PointerEvent& event) override;
    void DragBegin(const PointerEvent& event) override;
    void Drag(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Disabled() override;

private:
    static constexpr int nobody = -1;

    void Stroke(const PointerEvent& event);

    int finger = nobody;
    glm::vec2 place{0};
    glm::vec3 coinPlace{0}; // when nobody scratches
};

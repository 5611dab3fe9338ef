/*
 * Tracks whether a finger is down on a control and over it, and finds the control meant by a touch
 * that just misses. Pointer events set the two flags that IsPressed combines. Beside measures
 * candidates with IsTouchedAt and DistanceTo, both in the control's own units, and drops those
 * that something covers.
 */
#include "engine/ui/Control.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/GroupOpacity.h"

#include <cmath>
#include <glm/geometric.hpp>

namespace {

constexpr float smallestTarget = 96;

// From the middle of the control, in its own units.
glm::vec2 DistanceTo(const Control& control, glm::vec2 screenPoint) {
    // The own point counts from the pivot, which need not be the middle.
    return Canvas::OwnPoint(control.Object(), screenPoint) - control.Object().Rectangle().Center();
}

bool IsInFront(const SceneObject& object) {
    const Ref<Canvas> canvas = Canvas::Of(object);
    if (!canvas) return false;
    const glm::vec3 middle = object.ToWorld(glm::vec3(object.Rectangle().Center(), 0));
    const Ref<Graphic> front = Graphic::At(canvas->ToScreen(middle));
    // Something else in front at its middle means that the control is covered there.
    return front && front->Object().IsUnder(object);
}

}

bool Control::Reacts() const {
    return isInteractable && IsActive() && GroupOpacity::IsInteractive(Object());
}

bool Control::IsTouchedAt(glm::vec2 screenPoint) const {
    const glm::vec2 distance = glm::abs(DistanceTo(*this, screenPoint));
    // A control of 40 x 120 units is touched up to 48 units sideways and 60 up or down from its
    // middle.
    const glm::vec2 reach = glm::max(Object().Size(), glm::vec2(smallestTarget)) * 0.5f;
    return distance.x <= reach.x && distance.y <= reach.y;
}

Ref<Control> Control::Beside(glm::vec2 screenPoint, Ref<SceneObject> hit) {
    const Ref<SceneObject> clicked = Pointer::TakerOf<IPointerClick>(hit);
    // Searches inside the object that takes the click, else among what shares the hit object's
    // parent, else everywhere.
    const Ref<SceneObject> around = clicked || !hit ? clicked : Ref<SceneObject>(hit->Parent());
    Ref<Control> nearest;
    for (const Ref<Control>& control : around ? around->GetAllDown<Control>() : Scenes::FindAll<Control>()) {
        if (&control->Object() == clicked || !control->Reacts() || !control->IsTouchedAt(screenPoint))
            continue;
        const bool isNearer = !nearest || glm::length(DistanceTo(*control, screenPoint)) <
                                              glm::length(DistanceTo(*nearest, screenPoint));
        // Checked last, so only a control nearer than the best so far costs a search for the front
        // graphic.
        if (isNearer && IsInFront(control->Object())) nearest = control;
    }
    return nearest;
}

void Control::PointerDown(const PointerEvent&) {
    // A press that begins while the control does not react stays without effect, even if it is
    // switched on under the finger.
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
    // Otherwise it could come back still pressed. An override has to call this too.
    isDown = isOver = false;
}

void Control::Fields(FieldList& f) {
    f("isInteractable", isInteractable);
    f.Action("SetInteractable", &Control::SetInteractable);
}

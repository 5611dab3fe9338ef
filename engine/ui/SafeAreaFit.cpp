/*
 * Stretches its object over its parent, then moves each edge to that of the safe area, or leaves
 * it at the parent's where the side is switched off.
 */
#include "engine/ui/SafeAreaFit.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"

#include <utility>

bool SafeAreaFit::IsOutdated() {
    const std::array now = {left, top, right, bottom};
    // Remembers the sides while comparing them, so one change is reported once.
    return std::exchange(arranged, now) != now;
}

void SafeAreaFit::Arrange() {
    SceneObject& object = Object();
    if (!object.Parent()) return;
    const Rect parent = object.Parent()->Rectangle(), safe = Screen::SafeArea();
    glm::vec2 low = Canvas::OwnPoint(*object.Parent(), safe.min);
    glm::vec2 high = Canvas::OwnPoint(*object.Parent(), safe.Max());
    if (!left) low.x = parent.min.x;
    if (!bottom) low.y = parent.min.y;
    if (!right) high.x = parent.Max().x;
    if (!top) high.y = parent.Max().y;

    Place place = object.Place();
    place.anchorMin = glm::vec2(0);
    place.anchorMax = glm::vec2(1);
    // With a parent from 0 to 100, a safe area from 10 to 100 and a pivot of 0.5, size becomes -10
    // and offset 5.
    place.size = high - low - parent.size;
    place.offset = (low - parent.min) * (1.0f - place.pivot) + (high - parent.Max()) * place.pivot;
    object.SetPlace(place);
}

void SafeAreaFit::Fields(FieldList& f) {
    f("left", left);
    f("top", top);
    f("right", right);
    f("bottom", bottom);
}

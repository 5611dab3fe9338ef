/*
 * Derives one side of the object from the other, or both from the parent's size, and hands the
 * result to Resize.
 */
#include "engine/ui/AspectFit.h"

#include <algorithm>
#include <utility>

bool AspectFit::IsOutdated() {
    const std::tuple now(mode, ratio);
    // Stores the present fields and compares them with the former ones in one step.
    return std::exchange(arranged, now) != now;
}

void AspectFit::Arrange() {
    SceneObject& object = Object();
    if (ratio <= 0) return;
    if (mode == Mode::Width) return Resize(object, {object.Size().y * ratio, object.Size().y});
    if (mode == Mode::Height) return Resize(object, {object.Size().x, object.Size().x / ratio});
    if (!object.Parent()) return;
    const glm::vec2 room = object.Parent()->Size();
    const float byHeight = room.y * ratio;
    // In a room of 200 by 100 with ratio 1, Inside gives a width of 100 and Cover one of 200.
    const float width = mode == Mode::Inside ? std::min(room.x, byHeight) : std::max(room.x, byHeight);
    Resize(object, {width, width / ratio});
}

void AspectFit::Fields(FieldList& f) {
    f("mode", mode);
    f("ratio", ratio);
}

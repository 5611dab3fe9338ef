/*
 * Hands a drag on to a taker among the parents when its direction is not the wanted one. Begin
 * chooses the taker, Continue and End send to it, and their results tell the caller whether the
 * drag is its own.
 */
#include "engine/ui/PassedDrag.h"

#include <cmath>
#include <utility>

bool PassedDrag::Begin(SceneObject& from, const PointerEvent& event, Direction wanted) {
    End(event); // of another finger
    const glm::vec2 way = event.position - event.pressPosition;
    const Direction direction = std::abs(way.x) > std::abs(way.y) ? Direction::Across : Direction::Upright;
    // A drag without a way yet has no direction and stays here.
    const bool isWanted = wanted == Direction::Both || direction == wanted || way == glm::vec2(0);
    taker = isWanted ? nullptr : Pointer::TakerOf<IDragBegin, IDrag, IDragEnd>(from.Parent());
    last = event;
    if (taker) Pointer::Send(taker, &IDragBegin::DragBegin, event);
    return bool(taker);
}

bool PassedDrag::Continue(const PointerEvent& event) {
    last = event;
    if (taker) Pointer::Send(taker, &IDrag::Drag, event);
    return bool(taker);
}

bool PassedDrag::End(const PointerEvent& event) {
    // Forgotten before the call, so that a second End, from the destructor too, sends nothing.
    const Ref<SceneObject> passedTo = std::exchange(taker, nullptr);
    if (passedTo) Pointer::Send(passedTo, &IDragEnd::DragEnd, event);
    return bool(passedTo);
}

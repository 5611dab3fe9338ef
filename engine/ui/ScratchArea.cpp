/*
 * Follows one finger over the object and passes its strokes on through OnPressed and OnStroke,
 * while the coin, if there is one, moves along and glides back afterwards.
 */
#include "engine/ui/ScratchArea.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Canvas.h"

namespace {

constexpr float secondsToPutBack = 0.25f;

}

void ScratchArea::Created() {
    if (coin) coinPlace = coin->Position();
}

bool ScratchArea::CatchesDrag(const PointerEvent& event) {
    return !Pointer::TakerOf<IPointerClick>(event.target);
}

void ScratchArea::DragBegin(const PointerEvent& event) {
    if (IsPressed()) return;
    finger = event.finger;
    place = event.position;
    OnPressed.Raise(event);
    // The finger has to be set by now, or Drag would ignore this event.
    Drag(event);
}

void ScratchArea::Drag(const PointerEvent& event) {
    if (event.finger == finger) Stroke(event);
}

void ScratchArea::DragEnd(const PointerEvent& event) {
    if (event.finger != finger) return;
    finger = nobody;
    if (coin) Tween::Move(*coin, coinPlace, secondsToPutBack);
}

void ScratchArea::Disabled() {
    finger = nobody;
    if (coin) coin->SetPosition(coinPlace);
}

void ScratchArea::Stroke(const PointerEvent& event) {
    place = event.position;
    if (coin) {
        // The coin may still be gliding back from the stroke before, and that movement would pull
        // it away from the finger.
        Tween::StopAll(*coin);
        const glm::vec2 point = Canvas::OwnPoint(*coin->Parent(), place);
        coin->SetPosition(glm::vec3(point, 0));
    }
    OnStroke.Raise(event);
}

void ScratchArea::Fields(FieldList& f) {
    f("coin", coin);
}

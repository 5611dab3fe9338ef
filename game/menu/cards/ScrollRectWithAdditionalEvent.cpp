/*
 * Passes a drag on to listeners only if the base class took it up, and reduces the wheel to single
 * steps.
 */
#include "game/menu/cards/ScrollRectWithAdditionalEvent.h"

void ScrollRectWithAdditionalEvent::DragBegin(const PointerEvent& event) {
    ScrollArea::DragBegin(event);
    if (IsDragged()) OnBeginDragEvent.Raise(event);
}

void ScrollRectWithAdditionalEvent::DragEnd(const PointerEvent& event) {
    // Asked beforehand, because ending the drag may change the answer.
    const bool wasDragged = IsDragged();
    ScrollArea::DragEnd(event);
    if (wasDragged) OnEndDragEvent.Raise(event);
}

void ScrollRectWithAdditionalEvent::PointerWheel(const PointerEvent& event) {
    const float notches = event.change.x - event.change.y;
    if (notches != 0) OnNotch.Raise(notches > 0 ? 1 : -1);
}

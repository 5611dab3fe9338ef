#pragma once
#include "engine/ui/ScrollArea.h"

// A scroll area that tells where a finger began its drag and where it let go.
class ScrollRectWithAdditionalEvent : public ScrollArea {
public:
    Event<const PointerEvent&> OnBeginDragEvent;
    Event<const PointerEvent&> OnEndDragEvent;
    Event<int> OnNotch; // of the mouse's wheel: 1 leads on, -1 back

    void DragBegin(const PointerEvent& event) override;
    void DragEnd(const PointerEvent& event) override;
    void PointerWheel(const PointerEvent& event) override;
};

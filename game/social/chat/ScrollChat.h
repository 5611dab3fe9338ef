#pragma once
#include "engine/input/Pointer.h"

class ChatUI;

// Turns the chat's pages when a finger wipes across them.
class ScrollChat : public Component, public IDragBegin, public IDragEnd {
public:
    void DragBegin(const PointerEvent& event) override { pointerOldPos = event.position.x; }
    void DragEnd(const PointerEvent& event) override;

    void Fields(FieldList& f) override { f("chatUI", chatUI); }

private:
    Ref<ChatUI> chatUI;
    float pointerOldPos = 0;
};

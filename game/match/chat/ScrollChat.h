#pragma once
#include "engine/draw/Screen.h"
#include "engine/input/Pointer.h"
#include "game/match/chat/ChatUI.h"

#include <cmath>

// Turns the chat's pages when a finger wipes across them.
class ScrollChat : public Component, public IDragBegin, public IDragEnd {
public:
    void DragBegin(const PointerEvent& event) override { pointerOldPos = event.position.x; }
    void DragEnd(const PointerEvent& event) override {
        const float way = event.position.x - pointerOldPos;
        const bool isShort = std::abs(way) <= static_cast<float>(Screen::Size().x) / wipesOnScreen;
        if (isShort || !IsActive()) return; // or the panel has closed under the finger
        chatUI->SetCurrentDotId(chatUI->CurrentDotId() + (way < 0 ? 1 : -1));
    }

    void Fields(FieldList& f) override { f("chatUI", chatUI); }

private:
    static constexpr float wipesOnScreen = 50; // so many of the shortest fit into its width

    Ref<ChatUI> chatUI;
    float pointerOldPos = 0;
};

#include "game/social/chat/ScrollChat.h"

#include "engine/draw/Screen.h"
#include "game/social/chat/ChatUI.h"

#include <cmath>

namespace {

constexpr float wipesOnScreen = 50; // so many of the shortest fit into its width

}

void ScrollChat::DragEnd(const PointerEvent& event) {
    const float way = event.position.x - pointerOldPos;
    if (std::abs(way) <= static_cast<float>(Screen::Size().x) / wipesOnScreen) return;
    chatUI->SetCurrentDotId(chatUI->CurrentDotId() + (way < 0 ? 1 : -1));
}

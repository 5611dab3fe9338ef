#include "game/match/hud/MatchInterface.h"

#include <algorithm>

namespace {

constexpr float handWidth = 0.733f; // of the screen's height
constexpr float gap = 12;           // at least, between the panel and the hand

}

void MatchInterface::RectangleChanged() {
    if (!own) return;
    const glm::vec2 screen = Object().Size();
    const float room = (screen.x - handWidth * screen.y) / 2 - gap - own->Offset().x;
    own->SetScale(std::clamp(room / own->Size().x, 0.5f, 1.0f));
}

void MatchInterface::Fields(FieldList& f) {
    f("own", own);
}

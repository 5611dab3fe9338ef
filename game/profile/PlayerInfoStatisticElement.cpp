/*
 * Shows a count and a bar whose height is that count's share of a total, with a separate full
 * height for squarer screens.
 */
#include "game/profile/PlayerInfoStatisticElement.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Text.h"

#include <algorithm>

namespace {

// A 3:2 screen (1.5) still counts as square, a 16:9 one (1.78) does not.
constexpr float widestSquare = 1.51f; // its width by its height

bool IsScreenSquare() {
    const glm::vec2 size = Screen::Size();
    return size.x / size.y < widestSquare;
}

}

void PlayerInfoStatisticElement::Fields(FieldList& f) {
    f("countText", countText);
    f("grafImage", grafImage);
    f("minHeight", minHeight);
    f("maxHeight", maxHeight);
    f("maxHeightSquare", maxHeightSquare);
}

void PlayerInfoStatisticElement::Init(int total, int current) {
    const float full = IsScreenSquare() ? maxHeightSquare : maxHeight;
    const float share = total > 0 ? static_cast<float>(current) / static_cast<float>(total) : 0;
    // With a full height of 80, 10 of 40 gives 20, and 0 of 40 gives minHeight. Without a total
    // there is no bar.
    grafImage->SetSize({grafImage->Size().x, total > 0 ? std::max(minHeight, full * share) : 0});
    countText->Print("{}", current);
}

/*
 * Gives two spacers their preferred heights once, at creation, if the screen is narrow enough for
 * its height.
 */
#include "game/shelf/ui/windows/VerticalSpaces.h"

#include "engine/draw/Screen.h"

namespace {

constexpr float widestTablet = 1.51f; // its width to its height

}

void VerticalSpaces::InitializeSize() {
    const glm::vec2 screen = Screen::Size();
    // A screen of 4 to 3 gives 1.33 and goes on. One of 16 to 9 gives 1.78 and leaves both spacers
    // with the heights they had.
    if (screen.x / screen.y >= widestTablet) return;
    firstCoupleSpaceSquare->preferred.y = firstSpaceValue;
    secondCoupleSpaceSquare->preferred.y = secondSpaceValue;
}

void VerticalSpaces::Fields(FieldList& f) {
    f("firstCoupleSpaceSquare", firstCoupleSpaceSquare);
    f("secondCoupleSpaceSquare", secondCoupleSpaceSquare);
    f("firstSpaceValue", firstSpaceValue);
    f("secondSpaceValue", secondSpaceValue);
}

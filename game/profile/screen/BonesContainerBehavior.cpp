/*
 * Fits the strip of tile skins and rings to the shape of the screen when the component starts. A
 * square screen gets two rows of tiles and scroll areas that end above a free margin; a wider one
 * gets a single row and keeps the areas as they were laid out.
 */
#include "game/profile/screen/BonesContainerBehavior.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Grid.h"
#include "engine/ui/LayoutPart.h"
#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

// 4:3 is 1.33 and counts as square, while 3:2, at 1.5, just counts as wide, as does 16:9 at 1.78.
constexpr float squareAspect = 1.49f; // less wide screens are square

// The colon is added here, so the localized text should come without one. A missing title is
// skipped.
void SetTitle(const Ref<Text>& title, std::string_view key) {
    if (title) title->text = LocalizationService::I->GetString(key) + ":";
}

// Leaves so much of its parent free below it.
void SetBottom(const Ref<SceneObject>& area, float free) {
    if (!area) return;
    Place place = area->Place();
    // The top edge stays where it is and only the bottom moves. With offset 100, height 200 and
    // pivot 0.5 the top is at 200. For 40 free the height becomes 160 and the offset 40 + 80 =
    // 120, which puts the top at 200 again.
    const float top = place.offset.y + place.size.y * (1 - place.pivot.y);
    place.size.y = top - free;
    place.offset.y = free + place.size.y * place.pivot.y;
    area->SetPlace(place);
}

}

void BonesContainerBehavior::Fields(FieldList& f) {
    f("widescreenHeight", widescreenHeight);
    f("squareHeight", squareHeight);
    f("bonesScrollTransform", bonesScrollTransform);
    f("bonesGrid", bonesGrid);
    f("ringsGrid", ringsGrid);
    f("ringsScrollTransform", ringsScrollTransform);
    f("paddingBottom", paddingBottom);
    f("squareCellWidth", squareCellWidth);
    f("squareSpacingY", squareSpacingY);
    f("widescreenSpacingY", widescreenSpacingY);
    f("squareTopY", squareTopY);
    f("widescreenTopY", widescreenTopY);
    f("dominoSkin", dominoSkin);
    f("charm", charm);
}

bool BonesContainerBehavior::IsSquareScreen() {
    const glm::vec2 screen = Screen::Size();
    return screen.x / screen.y < squareAspect;
}

void BonesContainerBehavior::Started() {
    const bool isSquare = IsSquareScreen();
    // An object without a LayoutPart keeps its height, and the rest is still fitted.
    if (const Ref<LayoutPart> part = Object().Get<LayoutPart>())
        part->preferred.y = isSquare ? squareHeight : widescreenHeight;
    bonesGrid->rows = isSquare ? 2 : 1;
    bonesGrid->gap.y = isSquare ? squareSpacingY : widescreenSpacingY;
    if (ringsGrid) ringsGrid->padding.top = static_cast<float>(isSquare ? squareTopY : widescreenTopY);
    if (isSquare) {
        // A width of 0 means that the cells keep the one they have.
        if (squareCellWidth > 0) bonesGrid->cell.x = squareCellWidth;
        SetBottom(bonesScrollTransform, paddingBottom);
        SetBottom(ringsScrollTransform, paddingBottom);
    }
    SetTitle(dominoSkin, "menu_profile_bone_skins_plural");
    SetTitle(charm, "menu_profile_charms");
}

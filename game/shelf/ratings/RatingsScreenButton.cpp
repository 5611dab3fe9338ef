/*
 * Plays a click and reports the button's rating type when pressed. The colour doesn't change with
 * the press, but when SetColor is called with the chosen type.
 */
#include "game/shelf/ratings/RatingsScreenButton.h"

#include "engine/ui/Graphic.h"
#include "game/ui/sound/SoundManager.h"

void RatingsScreenButton::Fields(FieldList& f) {
    f("type", type);
    f("targetImage", targetImage);
    f("selectedColor", selectedColor);
    f("unselectedColor", unselectedColor);
    f.Action("Press", &RatingsScreenButton::Press);
}

void RatingsScreenButton::SetColor(RatingType chosen) {
    // Given the same chosen type, buttons of other types turn to their unselected colour.
    targetImage->color = chosen == type ? selectedColor : unselectedColor;
}

void RatingsScreenButton::Press() {
    SoundManager::PlayOneShot(SoundEffectType::FilterClick);
    OnPress.Raise(type);
}

/*
 * Fades five lists of menu graphics to new colours, with one tween for each graphic that has to
 * change. Created subscribes to the two events of ColorfulUIData, and both handlers end in FadeTo.
 * The running tweens are kept in colorFadeAnimations, so that a new change of colours can stop
 * them.
 */
#include "game/ui/theme/MenuColorfulUI.h"

#include "game/ui/theme/ColorfulUIData.h"

namespace {

constexpr float fadeSeconds = 0.5f;

}

// Also while it is switched off, so that it is seen in the right colours as soon as it is back.
void MenuColorfulUI::Created() {
    // Without the shared data nothing is subscribed, but the graphics still go to the default
    // colours below.
    if (ColorfulUIData::I) {
        ColorfulUIData::I->ApplyRoomMenuColors.Add(this, &MenuColorfulUI::UpdateColours);
        ColorfulUIData::I->BackToDefaultColors.Add(this, &MenuColorfulUI::BackToDefault);
    }
    BackToDefault();
}

void MenuColorfulUI::UpdateColours() {
    if (ColorfulUIData::I) FadeTo(*ColorfulUIData::I, ColorfulUIData::I->RoomBackIconColor);
}

void MenuColorfulUI::BackToDefault() {
    // RoomPrizeBackColor is left out, since FadeTo does not read it.
    FadeTo({.RoomMainColor = ColorfulUIData::DefaultRoomMainColor,
            .RoomTransparentColor = ColorfulUIData::DefaultRoomTransparentColor,
            .RoomButtonMainColor = ColorfulUIData::DefaultRoomButtonMainColor,
            .RoomBackIconColor = ColorfulUIData::DefaultRoomBackIconColor},
           ColorfulUIData::DefaultRoomBackIconColorGreen);
}

void MenuColorfulUI::StopFades() {
    for (const Tween& fade : colorFadeAnimations) fade.Stop();
    colorFadeAnimations.clear();
}

void MenuColorfulUI::FadeTo(const MenuColors& colors, Color greenIconColor) {
    // Old fades have to stop first, or two tweens would pull the same colour towards different
    // targets.
    StopFades();
    Fade(MenuMainColorObjects, colors.RoomMainColor);
    Fade(MenuTransparentMainColorObjects, colors.RoomTransparentColor);
    Fade(MenuRoomButtonMainColorObjects, colors.RoomButtonMainColor);
    Fade(MenuRoomBackIconColorObjects, colors.RoomBackIconColor);
    Fade(MenuRoomGreenIconColorObjects, greenIconColor);
}

void MenuColorfulUI::Fade(const std::vector<Ref<Graphic>>& images, Color newColor) {
    for (const Ref<Graphic>& image : images) {
        // Compared after the stop, so a graphic caught halfway counts by the colour it has now and
        // gets a new tween.
        if (!image || image->color == newColor) continue;
        colorFadeAnimations.push_back(
            Tween::Field(*image, &Graphic::color, newColor, fadeSeconds).With(Ease::Linear));
    }
}

void MenuColorfulUI::Fields(FieldList& f) {
    f("MenuMainColorObjects", MenuMainColorObjects);
    f("MenuTransparentMainColorObjects", MenuTransparentMainColorObjects);
    f("MenuRoomButtonMainColorObjects", MenuRoomButtonMainColorObjects);
    f("MenuRoomBackIconColorObjects", MenuRoomBackIconColorObjects);
    f("MenuRoomGreenIconColorObjects", MenuRoomGreenIconColorObjects);
}

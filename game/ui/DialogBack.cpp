/*
 * Fades the background between transparent and one of two colours, and keeps its object active
 * until a fade-out has ended.
 */
#include "game/ui/DialogBack.h"

#include "engine/ui/Image.h"

namespace {

constexpr float secondsIn = 0.25f;
constexpr float secondsOut = 0.5f;

}

void DialogBack::Fields(FieldList& f) {
    f("background", background);
    f("defaultBackgroundColor", defaultBackgroundColor);
    f("fullBlackColor", fullBlackColor);
}

void DialogBack::ShowBack(bool isFullBlack) {
    // Raised on every call, also when the back is already shown, and before the object is active.
    OnShow.Raise();
    Object().SetActive(true);
    fade.Stop();
    fade = Tween::Field(*background, &Image::color, isFullBlack ? fullBlackColor : defaultBackgroundColor,
                        secondsIn);
}

void DialogBack::HideBack() {
    // Still active during a fade-out, so a second call then starts the fade again from the present
    // colour.
    if (!Object().IsActive()) return;
    fade.Stop();
    // Only the alpha goes, so black stays black and dim stays dim on the way out.
    fade = Tween::Field(*background, &Image::color, background->color.WithAlpha(0), secondsOut)
               .Then(this, &DialogBack::SwitchOff);
}

void DialogBack::SwitchOff() {
    Object().SetActive(false);
    // Comes after the fade, not when HideBack is called.
    OnHidden.Raise();
}

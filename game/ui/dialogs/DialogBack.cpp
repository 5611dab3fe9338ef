/*
 * Fades the layer behind the dialogs by a single tween over its image's color. ShowBack and
 * HideBack both stop the running fade before they start their own, so that no two work on one
 * color. The object is switched off, and OnHidden raised, only at the end of a fade out.
 */
#include "game/ui/dialogs/DialogBack.h"

#include "engine/ui/Image.h"

namespace {

constexpr float secondsOut = 0.5f;

}

void DialogBack::Fields(FieldList& f) {
    f("background", background);
    f("defaultBackgroundColor", defaultBackgroundColor);
    f("fullBlackColor", fullBlackColor);
}

void DialogBack::ShowBack(DialogCover cover) {
    OnShow.Raise();
    Object().SetActive(true);
    fade.Stop();
    fade = Tween::Field(*background, &Image::color, ColorOf(cover), secondsIn).InRealTime();
}

Color DialogBack::ColorOf(DialogCover cover) const {
    if (cover == DialogCover::Black) return fullBlackColor;
    // Clear and None both end at the default color with alpha 0.
    return cover == DialogCover::Dim ? defaultBackgroundColor : defaultBackgroundColor.WithAlpha(0);
}

void DialogBack::HideBack() {
    if (!Object().IsActive()) return;
    fade.Stop();
    fade = Tween::Field(*background, &Image::color, background->color.WithAlpha(0), secondsOut)
               .InRealTime() // the first match may stand still, and a tap is to reach it
               .Then(this, &DialogBack::SwitchOff);
}

void DialogBack::SwitchOff() {
    Object().SetActive(false);
    OnHidden.Raise();
}

void DialogBack::SetSibling(const SceneObject& dialog) {
    // Taking the back out from before the dialog moves the dialog down by one. With the back at 1
    // and the dialog at 4, the back goes to 3; with the back at 5 and the dialog at 2, it goes to
    // 2 and pushes the dialog up.
    const bool isBefore = Object().Index() < dialog.Index();
    Object().SetIndex(dialog.Index() - (isBefore ? 1 : 0));
}

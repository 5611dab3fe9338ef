/*
 * Builds the opening and closing movements of windows out of a few shared pieces: Grow and Shrink
 * scale an object, BlurTo and ShadeTo work on a backdrop image. Each OnPlay joins what it needs
 * and returns it as one tween. The first two classes scale the object they sit on, the other two a
 * panel and an image given as fields.
 */
#include "game/shelf/ui/windows/UpsellAnimations.h"

#include "engine/ui/Image.h"

namespace {

constexpr float large = 1.1f; // which a window is for a moment
constexpr float growSeconds = 0.3f;
constexpr float settleSeconds = 0.2f;

constexpr float blur = 2;
constexpr float shade = 0.7f;
constexpr float fadeSeconds = 0.3f;

Sequence Grow(SceneObject& panel) {
    return Sequence()
        .Append(Tween::Scale(panel, large, growSeconds))
        .Append(Tween::Scale(panel, 1, settleSeconds));
}

// Grow backwards: a swell to 1.1 in 0.2 seconds, then down to 0 in 0.3.
Sequence Shrink(SceneObject& panel) {
    return Sequence()
        .Append(Tween::Scale(panel, large, settleSeconds))
        .Append(Tween::Scale(panel, 0, growSeconds));
}

Tween BlurTo(Image& background, float from, float to) {
    const auto show = [&background](float size) { background.material.OwnCopy().SetNumber("_Size", size); };
    return Tween::Number(background, show, from, to, fadeSeconds);
}

Tween ShadeTo(Image& background, float alpha) {
    // Only the alpha changes, because the goal is made from the colour that the image has at the
    // time of the call.
    return Tween::Field(background, &Image::color, background.color.WithAlpha(alpha), fadeSeconds);
}

}

Tween OpenUpsellAnimation::OnPlay() {
    Object().SetScale(0);
    return Grow(Object());
}

Tween CloseUpsellAnimation::OnPlay() {
    return Shrink(Object());
}

Tween OpenWindowWithBackgroundAnimation::OnPlay() {
    openedPanel->SetScale(0);
    background->color.a = 0;
    // Not part of the returned sequence: the blur runs beside it in real time, while the panel
    // waits there until the shade is done.
    BlurTo(*background, 0, blur).InRealTime();
    return Sequence().Append(ShadeTo(*background, shade)).Append(Grow(*openedPanel));
}

Tween CloseWindowWithBackgroundAnimation::OnPlay() {
    // The backdrop clears only after the panel is gone, with shade and blur side by side: 0.5
    // seconds and then 0.3, so 0.8 in all.
    return Shrink(*openedPanel).Append(ShadeTo(*background, 0)).Join(BlurTo(*background, blur, 0));
}

void OpenWindowWithBackgroundAnimation::Fields(FieldList& f) {
    f("background", background);
    f("openedPanel", openedPanel);
}

void CloseWindowWithBackgroundAnimation::Fields(FieldList& f) {
    f("background", background);
    f("openedPanel", openedPanel);
}

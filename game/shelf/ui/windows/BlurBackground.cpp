/*
 * Runs the blur number of the material on its own object between 0 and 2 over half a second, and
 * settles at the end whether the object stays active. Show and Hide differ only in what they hand
 * to DoFade.
 */
#include "game/shelf/ui/windows/BlurBackground.h"

#include "engine/ui/Image.h"

namespace {

constexpr std::string_view blurSize = "_Size";
constexpr float widest = 2;
constexpr float fadeSeconds = 0.5f;

}

void BlurBackground::Show() {
    DoFade(widest, fadeSeconds, true);
}

void BlurBackground::Hide() {
    DoFade(0, fadeSeconds, false);
}

void BlurBackground::DoFade(float endValue, float duration, bool activeBackOnComplete) {
    // Needed for a fade to 0 as well, since the picture has to be there while it clears.
    Object().SetActive(true);
    // Stopped before the size is read, so that an earlier fade no longer writes it and the new one
    // goes on from there: a Hide at 1.2 runs from 1.2 to 0.
    fade.Stop();
    const float present = Object().Get<Image>()->material->GetNumber(blurSize);
    fade = Tween::Number(*this, &BlurBackground::SetSize, present, endValue, duration)
               .With(Ease::Linear)
               .Then(this, [=, this] { Object().SetActive(activeBackOnComplete); });
}

void BlurBackground::SetSize(float size) {
    Object().Get<Image>()->material.OwnCopy().SetNumber(blurSize, size);
}

void BlurBackground::Fields(FieldList& f) {
    f.Action("Show", &BlurBackground::Show);
    f.Action("Hide", &BlurBackground::Hide);
}

/*
 * Runs two endless tweens, one for size and one for rotation, which Activate starts or stops
 * together.
 */
#include "game/store/offers/StarterPackAnimation.h"

void StarterPackAnimation::Fields(FieldList& f) {
    f("timerTransform", timerTransform);
    f("raysTransform", raysTransform);
    f("scaleTarget", scaleTarget);
    f("scaleDuration", scaleDuration);
    f("rotateDuration", rotateDuration);
}

void StarterPackAnimation::Activate(bool activate) {
    // Also when activating, so that a second call doesn't leave two tweens working on one object.
    scaling.Stop();
    rotation.Stop();
    if (!activate) return;
    if (scaleDuration > 0) {
        // A pulse may have been stopped half way; each new one begins at full size.
        timerTransform->SetScale(1);
        scaling = Tween::Scale(*timerTransform, scaleTarget, scaleDuration)
                      .With(Ease::InOutQuad)
                      .Repeat(Tween::endless, Tween::Loop::BackAndForth);
    }
    if (rotateDuration > 0) {
        // A whole turn at even speed ends where it began, so the repeats join without a jerk.
        rotation = Tween::Spin(*raysTransform, {0, 0, 360}, rotateDuration)
                       .With(Ease::Linear)
                       .Repeat(Tween::endless);
    }
}

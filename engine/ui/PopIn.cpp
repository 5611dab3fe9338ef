/*
 * Fades a window in while its panel grows, and registers itself as the window's enter animation
 * when created. The panel must be set before Play.
 */
#include "engine/ui/PopIn.h"

#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Motion.h"
#include "engine/ui/Window.h"

void PopIn::Created() {
    if (const Ref<Window> window = Object().Get<Window>()) window->enterAnimation = this;
}

AsyncResult<> PopIn::Play() {
    const AsyncResult<> result;
    GroupOpacity& group = GroupOpacity::Of(Object());
    // The tweens are given only goals, so the beginnings are set first.
    group.opacity = 0;
    panel->SetScale(Motion::smallWindow);
    Tween::Field(group, &GroupOpacity::opacity, 1, Motion::windowInSeconds).InRealTime();
    Tween::Scale(*panel, 1, Motion::windowInSeconds).With(Ease::OutCubic).InRealTime().Then(this, [result] {
        // The scaling alone reports the end; the fade takes equally long.
        result.Complete();
    });
    return result;
}

void PopIn::Fields(FieldList& f) {
    f("panel", panel);
}

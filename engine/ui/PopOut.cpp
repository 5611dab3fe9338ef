/*
 * Fades a window out while its panel shrinks, as the exit animation it registers itself for. The
 * panel must be set before Play.
 */
#include "engine/ui/PopOut.h"

#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Motion.h"
#include "engine/ui/Window.h"

void PopOut::Created() {
    if (const Ref<Window> window = Object().Get<Window>()) window->exitAnimation = this;
}

AsyncResult<> PopOut::Play() {
    const AsyncResult<> result;
    GroupOpacity& group = GroupOpacity::Of(Object());
    // No beginning is set: it goes on from the present opacity and scale.
    Tween::Field(group, &GroupOpacity::opacity, 0, Motion::windowOutSeconds).InRealTime();
    Tween::Scale(*panel, Motion::smallWindow, Motion::windowOutSeconds).InRealTime().Then(this, [result] {
        result.Complete();
    });
    return result;
}

void PopOut::Fields(FieldList& f) {
    f("panel", panel);
}

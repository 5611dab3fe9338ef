/*
 * Runs a derived class's tween between a start and an end callback, and completes the returned
 * result after the latter. On creation the animation enters itself as the enter or exit animation
 * of the window on its object, if there is one.
 */
#include "game/ui/windows/WindowAnimationBase.h"

#include "engine/ui/Window.h"

WindowAnimationBase& WindowAnimationBase::OnStart(const Callback<>& onStart) {
    start = onStart;
    return *this;
}

WindowAnimationBase& WindowAnimationBase::OnEnd(const Callback<>& onEnd) {
    end = onEnd;
    return *this;
}

AsyncResult<> WindowAnimationBase::Play() {
    start();
    const AsyncResult<> result;
    OnPlay().InRealTime().Then(this, [=, this] {
        end();
        result.Complete();
    });
    return result;
}

void OpenWindowAnimationBase::Created() {
    if (const Ref<Window> window = Object().Get<Window>()) window->enterAnimation = this;
}

void CloseWindowAnimationBase::Created() {
    if (const Ref<Window> window = Object().Get<Window>()) window->exitAnimation = this;
}

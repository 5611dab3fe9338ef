/*
 * Takes a window through showing, hiding and dismissal. Show, Hide and Dismiss hand Change an
 * animation and a step, and EndChange runs that step when the animation ends, or at once if none
 * is playing. A newer request cancels the result of the one before it; after Dismiss, further
 * requests just get the present result back.
 */
#include "engine/ui/Window.h"

#include "engine/scene/Errors.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/GroupOpacity.h"

#include <utility>

void Window::Create(const Bundle& newBundle) {
    bundle = newBundle;
    SetSeen(false);
    OnCreate(bundle);
}

AsyncResult<> Window::Show(bool isAnimated) {
    if (isDismissed) return change;
    openedAs = ++lastOpened;
    Object().SetActive(true);
    SetSeen(true);
    return Change(isAnimated ? enterAnimation : nullptr, &Window::BeShown);
}

AsyncResult<> Window::Hide(bool isAnimated) {
    if (isDismissed) return change;
    SetReacting(false);
    return Change(isAnimated ? exitAnimation : nullptr, &Window::BeHidden);
}

AsyncResult<> Window::Dismiss(bool isAnimated) {
    if (std::exchange(isDismissed, true)) return change;
    SetReacting(false);
    return Change(isAnimated ? exitAnimation : nullptr, &Window::BeDismissed);
}

void Window::SetSeen(bool isNow) {
    GroupOpacity& group = GroupOpacity::Of(Object());
    group.opacity = isNow ? 1 : 0;
    group.stopsPointers = isNow;
    SetReacting(isNow);
}

// On its way out nothing in it can be pressed again.
void Window::SetReacting(bool isNow) {
    isShown = isNow;
    GroupOpacity::Of(Object()).isInteractive = isNow;
}

AsyncResult<> Window::Change(Ref<IWindowAnimation> animation, Step next) {
    // Unhooked first, or the end of the old animation would run the step of the new request.
    played.OnEnd().Remove(this, &Window::EndChange);
    std::exchange(change, {}).Cancel();
    afterwards = next;
    // A copy to return: without an animation EndChange runs before this method returns, and its
    // handlers may already have put another result into change.
    const AsyncResult<> result = change;
    const bool isPlaying = animation && Errors::Guard(*this, [&] { played = animation->Play(); });
    if (isPlaying && played.IsPending()) {
        played.OnEnd().Add(this, &Window::EndChange);
    } else {
        EndChange(played);
    }
    return result;
}

void Window::EndChange(const AsyncResult<>&) {
    // Kept because the step raises events: if a handler of OnShown calls Hide, change is replaced,
    // and this request still has to complete its own result.
    const AsyncResult<> result = change;
    (this->*afterwards)();
    result.Complete();
}

void Window::BeShown() {
    OnShown.Raise();
}

void Window::BeHidden() {
    Object().SetActive(false);
    OnHidden.Raise();
}

void Window::BeDismissed() {
    Object().Destroy();
    TellDismissed();
}

void Window::Fields(FieldList& f) {
    f.Action("Close", &Window::Close);
}

void Window::Destroyed() {
    OnDestroy();
    change.Cancel();
    TellDismissed();
}

void Window::TellDismissed() {
    // Taken out before it is raised, so that BeDismissed and Destroyed can both come here and the
    // handlers hear of it once.
    const Event<> last = std::exchange(OnDismissed, {});
    last.Raise();
}

#include "game/ui/theme/BoardCountAnimation.h"

#include "engine/scene/Animator.h"

// The next move's points may come while the last ones are still seen.
void BoardCountAnimation::StartBoardPointsAnimation() {
    Stop(popUp);
    Object().SetActive(true);
    popUp = Start(PopUp());
}

Routine BoardCountAnimation::PopUp() {
    const Ref<Animator> animation = Object().Get<Animator>();
    animation->Fire(animation->State());
    co_await Seconds(animation->Length());
    Object().SetActive(false);
}

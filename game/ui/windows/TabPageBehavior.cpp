/*
 * Moves pages in and out by animator triggers, and deactivates a hidden one 0.3 seconds later.
 */
#include "game/ui/windows/TabPageBehavior.h"

#include "engine/scene/Animator.h"

namespace {

constexpr float hideSeconds = 0.3f;

}

void TabPageBehavior::Show(bool isNext) {
    Object().SetActive(true);
    Object().Get<Animator>()->Fire(isNext ? "ShowPrev" : "ShowNext");
}

void TabPageBehavior::Hide(bool isNext) {
    leaving = this;
    Object().Get<Animator>()->Fire(isNext ? "HideNext" : "HidePrev");
    CallLater(hideSeconds, &TabPageBehavior::EndHide);
}

void TabPageBehavior::EndHide() {
    Object().SetActive(false);
}

// Also when the whole screen has gone meanwhile.
void TabPageBehavior::Disabled() {
    // A page hidden after this one may hold the shared mark by now, and then it must stay.
    if (leaving == this) leaving = nullptr;
}

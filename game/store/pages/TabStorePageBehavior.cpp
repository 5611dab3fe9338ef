/*
 * Slides a tab's page in or out through its Animator.
 */
#include "game/store/pages/TabStorePageBehavior.h"

#include "engine/scene/Animator.h"

namespace {

constexpr float hideSeconds = 0.3f;

}

void TabStorePageBehavior::Show(bool isNext) {
    // EndHide left the object inactive, so it is woken before the animation is fired.
    Object().SetActive(true);
    Object().Get<Animator>()->Fire(isNext ? "ShowPrev" : "ShowNext");
}

void TabStorePageBehavior::Hide(bool isNext) {
    leaving = this;
    Object().Get<Animator>()->Fire(isNext ? "HideNext" : "HidePrev");
    // Switching the object off at once would cut the animation short.
    CallLater(hideSeconds, &TabStorePageBehavior::EndHide);
}

void TabStorePageBehavior::EndHide() {
    leaving = nullptr;
    Object().SetActive(false);
}

#include "game/profile/screen/TabPlayerInfoPageBehavior.h"

#include "engine/scene/Animator.h"

namespace {

constexpr float hideSeconds = 0.3f;

}

void TabPlayerInfoPageBehavior::Show(bool isNext) {
    Object().SetActive(true);
    Object().Get<Animator>()->Fire(isNext ? "ShowPrev" : "ShowNext");
}

void TabPlayerInfoPageBehavior::Hide(bool isNext) {
    leaving = this;
    Object().Get<Animator>()->Fire(isNext ? "HideNext" : "HidePrev");
    CallLater(hideSeconds, &TabPlayerInfoPageBehavior::EndHide);
}

void TabPlayerInfoPageBehavior::EndHide() {
    Object().SetActive(false);
}

// Also when the whole screen has gone meanwhile.
void TabPlayerInfoPageBehavior::Disabled() {
    if (leaving == this) leaving = nullptr;
}

void TabPlayerInfoPageBehavior::ShowAtOnce(bool isSeen) {
    Object().SetActive(isSeen);
    if (isSeen) Object().Get<Animator>()->Fire("Normal");
}

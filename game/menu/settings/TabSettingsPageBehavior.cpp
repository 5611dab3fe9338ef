/*
 * Plays the slides of a settings page and switches its object off once the hiding slide has had
 * its time.
 */
#include "game/menu/settings/TabSettingsPageBehavior.h"

#include "engine/scene/Animator.h"

namespace {

constexpr float hideSeconds = 0.3f;

}

void TabSettingsPageBehavior::Show(bool isNext) {
    Appear(isNext ? "ShowPrev" : "ShowNext");
}

void TabSettingsPageBehavior::ShowWithoutAnimation() {
    Appear("Normal");
}

void TabSettingsPageBehavior::Appear(std::string_view state) {
    // A SwitchOff still pending from Hide would otherwise hide the page 0.3 seconds after that
    // call.
    Stop(hiding);
    Object().SetActive(true);
    Object().Get<Animator>()->Fire(state);
}

void TabSettingsPageBehavior::Hide(bool isNext) {
    Object().Get<Animator>()->Fire(isNext ? "HideNext" : "HidePrev");
    hiding = CallLater(hideSeconds, &TabSettingsPageBehavior::SwitchOff);
}

void TabSettingsPageBehavior::SwitchOff() {
    Object().SetActive(false);
}

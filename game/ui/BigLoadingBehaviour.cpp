/*
 * Fades a cover over the menu in and out. ShowLoading and HideLoading flip isShown at once, while
 * the opacity follows in a tween and SwitchOff deactivates the cover when the fade-out is done.
 * Calls do not add up: one HideLoading ends the cover however many times it was asked for.
 */
#include "game/ui/BigLoadingBehaviour.h"

#include "engine/input/Keys.h"
#include "engine/input/TapBarrier.h"
#include "engine/ui/GroupOpacity.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

namespace {

constexpr float secondsIn = 0.1f;
constexpr float secondsOut = 0.5f;

}

void BigLoadingBehaviour::Fields(FieldList& f) {
    f("cover", cover);
}

void BigLoadingBehaviour::Created() {
    // The first one stays the Instance; a later one destroys its own object and leaves before it
    // touches anything else.
    if (Instance) {
        Object().Destroy();
        return;
    }
    Instance = this;
    cover->Object().SetActive(false);
}

// Somebody who is not signed in has nothing to wait for.
void BigLoadingBehaviour::ShowLoading() {
    if (isShown || !Services::Get<NetworkService>()->IsSignInComplete()) return;
    isShown = true;
    // The isShown checks here and in HideLoading keep Cover and Uncover in pairs, even if either
    // method is called twice.
    Keys::Cover(*this);
    cover->Object().SetActive(true);
    // A fade-out may still be running, and two tweens must not write the same opacity.
    fade.Stop();
    fade = Tween::Field(*cover, &GroupOpacity::opacity, 1, secondsIn).InRealTime();
}

void BigLoadingBehaviour::HideLoading() {
    if (!isShown) return;
    isShown = false;
    Keys::Uncover(*this);
    fade.Stop();
    fade = Tween::Field(*cover, &GroupOpacity::opacity, 0, secondsOut)
               .InRealTime()
               .Then(this, &BigLoadingBehaviour::SwitchOff);
}

void BigLoadingBehaviour::PointerClick(const PointerEvent& event) {
    KeepTapBehind(*cover, event);
}

void BigLoadingBehaviour::SwitchOff() {
    // Comes only after the fade, since a cover switched off in HideLoading would vanish without
    // one.
    cover->Object().SetActive(false);
}

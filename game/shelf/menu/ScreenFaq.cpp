/*
 * Starts the leaving animation, then switches the screen's object off after 0.3 seconds.
 */
#include "game/shelf/menu/ScreenFaq.h"

#include "engine/scene/Animator.h"

namespace {

constexpr float secondsToLeave = 0.3f;

}

void ScreenFaq::Hide() {
    // The handle keeps a second press from starting another routine while the first one runs.
    if (!leaving) leaving = Start(Leave());
}

Routine ScreenFaq::Leave() {
    Object().Get<Animator>()->Set("HideNext", true);
    co_await Seconds(secondsToLeave);
    Object().SetActive(false);
}

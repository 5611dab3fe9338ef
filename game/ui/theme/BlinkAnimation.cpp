/*
 * Fires an animator's "Pulse" on demand, and switches on an animator that starts out off after a
 * random pause.
 */
#include "game/ui/theme/BlinkAnimation.h"

#include "engine/scene/Random.h"
#include "engine/text/Log.h"

namespace {

constexpr int leastPause = 5; // in seconds
constexpr int longestPause = 7;

}

void BlinkAnimation::Enabled() {
    if (!anim->IsOn()) Start(BlinkLater());
}

Routine BlinkAnimation::BlinkLater() {
    // The + 1 lets the longest pause come up too: 5, 6 or 7 seconds.
    co_await Seconds(Random::Range(leastPause, longestPause + 1));
    anim->SetOn(true);
}

void BlinkAnimation::Pulse() {
    Log::Info("Pulse");
    StopAllRoutines();
    anim->Fire("Pulse");
}

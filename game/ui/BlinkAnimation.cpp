/*
 * Gives its object a short punch of scale, starting afresh on each call.
 */
#include "game/ui/BlinkAnimation.h"

#include "engine/scene/Tween.h"
#include "engine/text/Log.h"

namespace {

constexpr glm::vec3 growth(0.15f, 0.15f, 0);
constexpr float pulseSeconds = 0.4f;
constexpr float swings = 2.5f;

}

void BlinkAnimation::Pulse() {
    Log::Info("Pulse");
    StopAllRoutines();
    Tween::StopAll(Object());
    // A pulse cut short leaves the object at some scale between, and the next would start from
    // there.
    Object().SetScale(1);
    Tween::PunchScale(Object(), growth, pulseSeconds, swings);
}

/*
 * Holds two flights, each a routine that moves its object for two seconds and then destroys it.
 * Both mix from the present place, not from the start, so the steps add up and the path depends a
 * little on the frame rate. At t = 1 the mix gives the target itself, so the arrival does not.
 */
#include "game/rewards/MovingCurrencyElement.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Ease.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>
#include <numbers>

namespace {

constexpr float flightSeconds = 2;
constexpr float bow = 10; // to either side, on a screen that is 1080 pixels high
constexpr float leastGrowth = -0.4f, greatestGrowth = 0.6f;

// The share of its size that a picture loses in a frame: next to nothing at both ends of its way, nearly all
// in the middle.
float ShrinkAt(float time) {
    // At 0.25 the exponent is -5 and the share 1.04 / 32, about 0.03. At 0.5 it is 0, and 1.04 is
    // cut to 1, as more would make the scale negative.
    const float steepness = 10 * (time < 0.5f ? 2 * time - 1 : 1 - 2 * time);
    return std::clamp(1.5f * std::numbers::ln2_v<float> * std::exp2(steepness), 0.0f, 1.0f);
}

}

Routine MovingCurrencyElement::MoveToTargetRoutine(glm::vec3 target) {
    SceneObject& object = Object();
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Clock::Delta() / flightSeconds;
        object.SetWorldPosition(glm::mix(object.WorldPosition(), target, std::min(t, 1.0f)));
        object.SetScale(object.Scale() * (1 - ShrinkAt(t)));
    }
    object.Destroy();
}

Routine MovingCurrencyElement::MoveToTargetOnMatchmaking(glm::vec3 target, bool right) {
    SceneObject& object = Object();
    const glm::vec3 way = target - object.WorldPosition();
    const float length = glm::length(way);
    // The way turned by a quarter and cut to length 1: (0, 5, 0) with right gives (1, 0, 0). An
    // object already at its target has no direction, and dividing by its length would give no
    // usable number.
    const glm::vec3 side =
        length > 1e-5f ? glm::vec3(way.y, -way.x, 0) / length * (right ? 1.0f : -1.0f) : glm::vec3(0);
    const float height = Random::Range(-bow, bow) * static_cast<float>(Screen::Size().y) / 1080;
    const float growth = Random::Range(leastGrowth, greatestGrowth);
    const glm::vec3 size = object.Scale();
    for (float t = 0; t < 1; co_await NextFrame()) {
        t += Clock::Delta() / flightSeconds;
        const glm::vec3 place =
            glm::mix(object.WorldPosition(), target, Eased(Ease::InOutQuad, std::min(t, 1.0f)));
        // The push is over after a third of the flight: it is 1 at t = 1/6 and practically 0 from
        // 1/3 on. The next frame starts from the pushed place, so pushes add up until the pull to
        // the target outweighs them.
        const float push = std::sin(std::min(3 * t, 1.0f) * glm::pi<float>());
        object.SetWorldPosition(place - side * height * push);
        // Reckoned from the size at the start, so nothing adds up: a growth of 0.6 gives 1.6 times
        // the size halfway and the old size at the end.
        object.SetScale(size * (1 + growth * std::sin(std::min(t, 1.0f) * glm::pi<float>())));
    }
    object.Destroy();
}

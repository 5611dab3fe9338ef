/*
 * Moves the object toward a random point near where it was created, snaps to it once close, then
 * picks another. A frame that picks a point does not move the object.
 */
#include "game/shelf/scenery/CameraPulseMovement.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace {

constexpr float arrived = 0.01f;

// Points outside the ball are thrown away and drawn again, which keeps the spread even in all
// directions.
glm::vec3 InUnitSphere() {
    for (;;) {
        const glm::vec3 point(Random::Range(-1.0f, 1.0f), Random::Range(-1.0f, 1.0f),
                              Random::Range(-1.0f, 1.0f));
        if (glm::length(point) <= 1) return point;
    }
}

}

void CameraPulseMovement::Created() {
    cameraPosition = Object().Position();
}

void CameraPulseMovement::Frame() {
    if (!isMoving) {
        newPosition = cameraPosition + InUnitSphere() / displacementPower;
        step = 0;
        isMoving = true;
        return;
    }
    // With a power of 10, step grows by 0.8 a second, so the share reaches 1 after 12.5 seconds.
    // The mix starts from the present position, so arrival usually comes sooner.
    step += 8 / displacementPower * Clock::Delta();
    glm::vec3 place =
        glm::mix(Object().Position(), newPosition, std::clamp(step / displacementPower, 0.0f, 1.0f));
    if (glm::distance(place, newPosition) < arrived) {
        place = newPosition;
        isMoving = false;
    }
    Object().SetPosition(place);
}

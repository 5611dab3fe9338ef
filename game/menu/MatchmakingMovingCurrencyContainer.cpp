/*
 * Lays out a player's stake as chip pictures scattered around the container and sends them to the
 * cup one after another. InitObjectsOnMatchmaking has to run before LaunchMoving, which starts a
 * separate flight for each chip it finds. The flights share objectsToMove with the clean-up, so a
 * chip can vanish while a routine is waiting, and the routines check for that.
 */
#include "game/menu/MatchmakingMovingCurrencyContainer.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Ease.h"
#include "engine/scene/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

namespace {

constexpr float spread = 100; // around the player
constexpr float chipSize = 44;
constexpr float launchSeconds = 0.02f; // between two chips
constexpr float flightSeconds = 2;
constexpr float bow = 10;
constexpr float aboveCup = 16;

}

// Chips of an earlier round go first, so calling this twice does not pile them up. The new ones
// stay switched off until their launch, and a count of zero leaves the container empty.
void MatchmakingMovingCurrencyContainer::InitObjectsOnMatchmaking(int objectsCount) {
    DestroyAllObjects();
    for (int i = 0; i < objectsCount; ++i) {
        SceneObject& chip = SceneObject::New("chip", &Object());
        chip.MakeInterface();
        chip.SetSize(glm::vec2(chipSize));
        chip.SetPosition({Random::Range(-spread, spread), 0, 0});
        chip.SetAngles({0, 0, Random::Range(0.0f, 360.0f)});
        chip.Add<Image>().picture = Picture::Load("currency-chips");
        chip.SetActive(false);
        objectsToMove.push_back(&chip);
    }
}

void MatchmakingMovingCurrencyContainer::DestroyAllObjects() {
    for (const Ref<SceneObject>& chip : objectsToMove) {
        if (chip) chip->Destroy();
    }
    objectsToMove.clear();
}

// The cup's place is read once, so a cup that moves later is not followed. The routine ends
// shortly after the last launch, not after the last landing: with ten chips the launches span at
// least 9 * 0.02 = 0.18 seconds, while each flight takes about two.
Routine MatchmakingMovingCurrencyContainer::LaunchMoving(Ref<SceneObject> cup, bool right) {
    const glm::vec3 target = cup->WorldPosition() + glm::vec3(0, aboveCup, 0);
    // A copy, because landing chips erase themselves from objectsToMove during the waits below,
    // which would invalidate a loop over the member itself.
    const std::vector<Ref<SceneObject>> chips = objectsToMove;
    for (const Ref<SceneObject>& chip : chips) {
        if (!chip) continue;
        chip->SetActive(true);
        Start(MoveToTargetOnMatchmaking(chip, target, right));
        co_await Seconds(launchSeconds);
    }
}

// Largest in mid-air.
Routine MatchmakingMovingCurrencyContainer::MoveToTargetOnMatchmaking(Ref<SceneObject> chip, glm::vec3 target,
                                                                      bool right) {
    const glm::vec3 way = target - chip->WorldPosition();
    const float length = glm::length(way);
    // The flight direction turned by a right angle in the plane and cut to length one: a way of
    // (3, 4, 0) gives (0.8, -0.6, 0) for right. A chip that is already at the target gets no side,
    // which avoids dividing by zero.
    const glm::vec3 side =
        length > 1e-5f ? glm::vec3(way.y, -way.x, 0) / length * (right ? 1.0f : -1.0f) : glm::vec3(0);
    const float height = Random::Range(-bow, bow);
    const float size = 1 + Random::Range(-0.1f, 0.8f);
    for (float t = 0; t < 1;) {
        t = std::min(t + Clock::Delta() / flightSeconds, 1.0f);
        const glm::vec3 place = glm::mix(chip->WorldPosition(), target, Eased(Ease::InOutQuad, t));
        // The sideways push is confined to the first third of the flight: it peaks at t = 1/6 and
        // is back to zero from t = 1/3 on, so it does not disturb the landing.
        const float push = std::sin(std::min(3 * t, 1.0f) * glm::pi<float>());
        chip->SetWorldPosition(place - side * height * push);
        chip->SetScale(1 + (size - 1) * std::sin(t * glm::pi<float>()));
        co_await NextFrame();
        if (!chip) co_return; // the stakes are laid anew
    }
    std::erase(objectsToMove, chip);
    chip->Destroy();
}

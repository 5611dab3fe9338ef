/*
 * Lays out hidden chips at a player and later sends them to the cup one by one.
 * InitObjectsOnMatchmaking must run before LaunchMoving, which ends at once if there are no chips.
 * Disabling the component destroys them, even in the middle of a launch.
 */
#include "game/menu/search/MatchmakingMovingCurrencyContainer.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Random.h"
#include "engine/scene/Template.h"
#include "game/rewards/MovingCurrencyElement.h"

namespace {

constexpr float launchSeconds = 0.02f; // between two chips
constexpr float aboveCup = 16;         // on a screen that is 1080 pixels high

}

void MatchmakingMovingCurrencyContainer::Fields(FieldList& f) {
    f("objectTemplate", objectTemplate);
    f("cup", cup);
}

void MatchmakingMovingCurrencyContainer::InitObjectsOnMatchmaking(int objectsCount) {
    DestroyAllObjects();
    for (int i = 0; i < objectsCount; ++i) {
        SceneObject& chip = objectTemplate->Create(&Object());
        chip.SetActive(false);
        chip.SetPosition({Random::Range(-110, 100), 0, 0});
        chip.SetAngles({0, 0, Random::Range(0.0f, 360.0f)});
        objectsToMove.push_back(&chip);
    }
}

void MatchmakingMovingCurrencyContainer::DestroyAllObjects() {
    for (const Ref<SceneObject>& chip : objectsToMove) {
        if (chip) chip->Destroy();
    }
    objectsToMove.clear();
}

Routine MatchmakingMovingCurrencyContainer::LaunchMoving(bool right) {
    // Scales with the screen: 16 at a height of 1080, 32 at 2160.
    const float raise = aboveCup * static_cast<float>(Screen::Size().y) / 1080;
    const glm::vec3 target = cup->WorldPosition() + glm::vec3(0, raise, 0);
    // A copy, because the routine pauses between chips and the member list can be cleared or
    // filled anew meanwhile. Chips destroyed in such a pause are passed over below.
    const std::vector<Ref<SceneObject>> chips = objectsToMove;
    for (const Ref<SceneObject>& chip : chips) {
        if (!chip) continue;
        chip->SetActive(true);
        MovingCurrencyElement& element = *chip->Get<MovingCurrencyElement>();
        element.Start(element.MoveToTargetOnMatchmaking(target, right));
        co_await Seconds(launchSeconds);
    }
}

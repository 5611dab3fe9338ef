#include "game/menu/MatchmakingMovingCurrencyContainer.h"

#include "engine/scene/Random.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"

namespace {

constexpr float spread = 60; // around the player
constexpr float chipSize = 48;
constexpr float distance = 420; // from a player to the cup
constexpr float flightSeconds = 0.8f;
constexpr float growSeconds = 0.15f;
constexpr float allStartWithin = 1; // second

}

void MatchmakingMovingCurrencyContainer::InitObjectsOnMatchmaking(int objectsCount) {
    for (SceneObject* old : Object().Children()) old->Destroy();
    chips.clear();
    for (int i = 0; i < objectsCount; ++i) {
        SceneObject& chip = SceneObject::New("chip", &Object());
        chip.MakeInterface();
        chip.SetSize(glm::vec2(chipSize));
        chip.SetPosition({Random::Range(-spread, spread), Random::Range(-spread, spread), 0});
        chip.Add<Image>().picture = Picture::Load("currency-chips");
        chip.SetActive(false);
        chips.push_back(&chip);
    }
}

Routine MatchmakingMovingCurrencyContainer::LaunchMoving(bool right, AsyncResult<> result) {
    flight = result;
    const glm::vec3 cup(right ? distance : -distance, 0, 0);
    for (std::size_t i = 0; i < chips.size(); ++i) {
        SceneObject& chip = *chips[i];
        const float delay = allStartWithin * static_cast<float>(i) / static_cast<float>(chips.size());
        chip.SetActive(true);
        chip.SetScale(0);
        Tween::Scale(chip, 1, growSeconds).After(delay);
        Tween::Move(chip, cup, flightSeconds).With(Ease::InQuad).After(delay);
        Tween::Scale(chip, 0, growSeconds).After(delay + flightSeconds - growSeconds);
    }
    co_await Seconds(allStartWithin + flightSeconds);
    for (const Ref<SceneObject>& chip : chips) chip->SetActive(false);
    result.Complete();
}

void MatchmakingMovingCurrencyContainer::Disabled() {
    flight.Cancel();
}

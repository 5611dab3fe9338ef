#include "game/ui/VectorUtility.h"

#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "game/menu/MainMenuManager.h"
#include "game/results/FlyingCurrencyTarget.h"
#include "game/ui/GlobalWindowManager.h"

#include <algorithm>
#include <array>

namespace {

using Counters = ABTestFlowObjectsContainerMainMenuScene;

struct Target {
    StoreBuyableItem item;
    Ref<SceneObject> Counters::*counter;
    float offset; // to its right, in pixels
};
constexpr std::array targets = {
    Target{StoreBuyableItem::GoldBones, &Counters::goldBonesIconA, 10},
    Target{StoreBuyableItem::Token, &Counters::tokensIconA, 0},
    Target{StoreBuyableItem::DominoChips, &Counters::chipsIconA, -20},
};

const Target* Find(StoreBuyableItem item) {
    const auto found = std::ranges::find(targets, item, &Target::item);
    return found == targets.end() ? nullptr : &*found;
}

const SceneObject& CounterOf(const Target& target) {
    return *((*MainMenuManager::I->abTestContainer).*target.counter);
}

}

glm::vec3 VectorUtility::GetScreenCenter() {
    return GetScreenCenterVertical(static_cast<float>(Screen::Size().x / 2));
}

glm::vec3 VectorUtility::GetScreenCenterVertical(float x) {
    return {x, Screen::Size().y / 2, 1};
}

glm::vec3 VectorUtility::FindTargetPosition(StoreBuyableItem item) {
    if (!MainMenuManager::I) return GetScreenCenter();
    const Target* target = Find(item);
    if (!target) return {};
    const SceneObject& counter = CounterOf(*target);
    return {Canvas::Of(counter)->ToScreen(counter.WorldPosition()) + glm::vec2(target->offset, 0), 1};
}

glm::vec3 VectorUtility::FindTargetPositionFromSpinwheel(StoreBuyableItem item) {
    const Target* target = Find(item);
    return target ? CounterOf(*target).WorldPosition() : glm::vec3(0);
}

glm::vec2 VectorUtility::CalculateTargetPosition(StoreBuyableItem type) {
    const std::vector<Ref<FlyingCurrencyTarget>> targets = Scenes::FindAll<FlyingCurrencyTarget>();
    const auto target = std::ranges::find_if(
        targets, [&](const Ref<FlyingCurrencyTarget>& each) { return each->currencyType == type; });
    const Ref<GlobalWindowManager> windows = Scenes::Find<GlobalWindowManager>();
    if (target == targets.end() || !windows) return {};
    const Ref<Canvas> canvas = Canvas::Of((*target)->Object());
    return Canvas::OwnPoint(windows->Object(), canvas->ToScreen((*target)->GetWorldPosition()));
}

/*
 * Finds the places to which won or bought items fly. A mark in the scene comes first; failing
 * that, a small table points to the counters of the main menu. Results differ in their space:
 * screen, world or the rectangle of the scene's windows.
 */
#include "game/ui/VectorUtility.h"

#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/ui/GlobalWindowManager.h"

#include <algorithm>
#include <array>

namespace {

using Counters = ABTestFlowObjectsContainerMainMenuScene;

struct Target {
    StoreBuyableItem item;
    // Points to a member, not an object, so the table can be constant although the counters exist
    // only with the menu.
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

// Needs the main menu: its manager must exist before this is called.
const SceneObject& CounterOf(const Target& target) {
    return *((*MainMenuManager::I->abTestContainer).*target.counter);
}

glm::vec2 PlaceOnScreen(const SceneObject& object) {
    return Canvas::Of(object)->ToScreen(object.WorldPosition());
}

}

glm::vec3 VectorUtility::GetScreenCenter() {
    return GetScreenCenterVertical(static_cast<float>(Screen::Size().x / 2));
}

glm::vec3 VectorUtility::GetScreenCenterVertical(float x) {
    return {x, Screen::Size().y / 2, 1};
}

glm::vec3 VectorUtility::FindTargetPosition(StoreBuyableItem item) {
    if (const Ref<FlyingCurrencyTarget> mark = FlyingCurrencyTarget::Find(item))
        return {PlaceOnScreen(mark->Object()), 1};
    // Without the menu the centre stands in. With it, an item that has no counter gives zero.
    if (!MainMenuManager::I) return GetScreenCenter();
    const Target* target = Find(item);
    // A gold counter at (300, 50) gives (310, 50, 1); for chips the offset goes left.
    return target ? glm::vec3(PlaceOnScreen(CounterOf(*target)) + glm::vec2(target->offset, 0), 1)
                  : glm::vec3(0);
}

// In world space, unlike the method above, and without the offset.
glm::vec3 VectorUtility::FindTargetPositionFromSpinwheel(StoreBuyableItem item) {
    const Target* target = Find(item);
    return target ? CounterOf(*target).WorldPosition() : glm::vec3(0);
}

glm::vec2 VectorUtility::CalculateTargetPosition(StoreBuyableItem type) {
    const Ref<FlyingCurrencyTarget> mark = FlyingCurrencyTarget::Find(type);
    const Ref<GlobalWindowManager> windows = Scenes::Find<GlobalWindowManager>();
    // Zero also stands for "not found", so callers cannot tell it from a real point at the origin.
    if (!mark || !windows) return {};
    return Canvas::OwnPoint(windows->Object(), PlaceOnScreen(mark->Object()));
}

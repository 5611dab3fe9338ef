/*
 * Lets two views change places in an endless routine: the front one grows, slides aside while it
 * shrinks, and comes back faded behind the other. StartAnimation brings both into a known state
 * before it starts the cycle, so it can also be called while one is running. FinishAnimation stops
 * the cycle and hides both.
 */
#include "game/minigames/wheel/SpinWheelButtonAnimation.h"

#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"

#include <utility>

namespace {

constexpr float restSeconds = 5;
constexpr float growSeconds = 1;
constexpr float staySeconds = 1;
constexpr float slideSeconds = 0.5f; // to the side, and back
constexpr float opacityBehind = 0.25f;

void PutInPlace(SceneObject& view, float scale) {
    // Tweens run beside the routine and outlive its stop, so one left over would write over the
    // values set here. The opacity is a target of its own and needs its own stop.
    Tween::StopAll(view);
    GroupOpacity& group = GroupOpacity::Of(view);
    Tween::StopAll(group);
    group.opacity = 1;
    view.SetScale(scale);
    view.SetPosition({0, 0, 0});
}

}

void SpinWheelButtonAnimation::Fields(FieldList& f) {
    f("defaultView", defaultView);
    f("premiumView", premiumView);
    f("bigViewScale", bigViewScale);
    f("smallViewScale", smallViewScale);
}

void SpinWheelButtonAnimation::StartAnimation() {
    PutInPlace(*premiumView, smallViewScale);
    PutInPlace(*defaultView, 1);
    premiumView->SetActive(true);
    defaultView->SetActive(true);
    // Alternate begins with this view as the front one, so it has to lie on top.
    defaultView->SetLast();
    Stop(cycle);
    cycle = Start(Alternate());
}

void SpinWheelButtonAnimation::FinishAnimation() {
    Stop(cycle);
    defaultView->SetActive(false);
    premiumView->SetActive(false);
}

Routine SpinWheelButtonAnimation::Alternate() {
    Ref<SceneObject> front = defaultView;
    Ref<SceneObject> behind = premiumView;
    while (true) {
        co_await Seconds(restSeconds);
        Tween::Scale(*front, bigViewScale, growSeconds);
        // The growth is not awaited by itself, so this pause covers it too: 1 + 1 = 2 seconds.
        co_await Seconds(growSeconds + staySeconds);
        // Its last turn in front left this view small and at a quarter of its opacity. It is
        // restored before the front one slides off it.
        PutInPlace(*behind, 1);
        Tween::Scale(*front, smallViewScale, slideSeconds);
        co_await Tween::MoveX(*front, front->Size().x, slideSeconds);
        // The order changes at the far end of the slide, when the front view has moved by its
        // whole width.
        behind->SetLast();
        Tween::Field(GroupOpacity::Of(*front), &GroupOpacity::opacity, opacityBehind, slideSeconds);
        co_await Tween::MoveX(*front, 0, slideSeconds);
        std::swap(front, behind);
    }
}

/*
 * Plays the sign's entrance and exit. Enabled hides the first tile with its shadow and starts
 * Build, which drops that pair and then makes the others jump in turn. Leave stops the routine,
 * fires the exit and has the object destroyed after the length of that animation.
 */
#include "game/menu/sign/MainLogoContainer.h"

#include "engine/scene/Animator.h"
#include "game/menu/sign/MainLogoBone.h"

namespace {

constexpr float secondsUntilFall = 0.5f;
constexpr float secondsOfFall = 0.12f; // until the others feel it

}

void MainLogoContainer::Fields(FieldList& f) {
    f("bones", bones);
    f("boneShadows", boneShadows);
    f("boneInitDelay", boneInitDelay);
}

void MainLogoContainer::Created() {
    animator = Object().Get<Animator>();
}

void MainLogoContainer::Enabled() {
    if (bones.empty()) return;
    bones.front()->Object().SetActive(false);
    boneShadows.front()->Object().SetActive(false);
    animationRoutine = Start(Build());
}

Routine MainLogoContainer::Build() {
    co_await Seconds(secondsUntilFall);
    bones.front()->StartFallAnimation();
    boneShadows.front()->StartFallAnimation();
    co_await Seconds(secondsOfFall);
    // Shadows are taken by the tile's index, so boneShadows needs at least as many entries as
    // bones. The first jump comes 0.5 + 0.12 = 0.62 seconds after enabling.
    for (std::size_t i = 1; i < bones.size(); ++i) {
        bones[i]->StartBounceAnimation();
        boneShadows[i]->StartBounceAnimation();
        co_await Seconds(boneInitDelay);
    }
}

void MainLogoContainer::Leave(std::string_view way) {
    Stop(animationRoutine);
    animator->Fire(way);
    Object().Destroy(animator->LengthOf(way));
}

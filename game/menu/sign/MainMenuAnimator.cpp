/*
 * Brings in the sign with its full animation the first time, and with a short cross-fade to Flow
 * afterwards, as a flag in the settings decides. Just the first way starts the routine that stirs
 * the sign.
 */
#include "game/menu/sign/MainMenuAnimator.h"

#include "engine/scene/Animator.h"
#include "engine/scene/Random.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"

#include <utility>

namespace {

constexpr float leastSecondsOfRest = 15;
constexpr float mostSecondsOfRest = 20;
constexpr float secondsOfChange = 0.1f;

}

void MainMenuAnimator::Started() {
    animator = Object().Get<Animator>();
    OldUiFlow& flow = Services::Get<IDataService>()->Settings().OldUiFlow;
    // The exchange sets the flag and returns its old value in one step. As flow is a reference,
    // the settings themselves change.
    if (std::exchange(flow.WasMainSignBoardAnimated, true)) {
        SetAnimationState("Flow", secondsOfChange);
    } else {
        InitAnimation();
    }
}

void MainMenuAnimator::SetAnimationState(std::string_view newState, float duration) {
    animator->CrossFade(newState, duration);
}

void MainMenuAnimator::InitAnimation() {
    animator->Fire("Start");
    Start(MoveNowAndThen());
}

Routine MainMenuAnimator::MoveNowAndThen() {
    while (true) {
        co_await Seconds(Random::Range(leastSecondsOfRest, mostSecondsOfRest));
        animator->Fire("End");
    }
}

/*
 * Runs the show as one coroutine that can be started again at any time: each start first clears
 * what an earlier run left, and the same clearing ends the run once the big chip has landed.
 */
#include "game/minigames/chips/BigChipsAnimation.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr int smallChips = 10;
constexpr float secondsUntilSmallOnes = 0.1f;

}

void BigChipsAnimation::Fields(FieldList& f) {
    f("panel", panel);
    f("bigChip", bigChip);
    f("bigChipText", bigChipText);
    f("movingCurrencyContainers", movingCurrencyContainers);
}

void BigChipsAnimation::Initialize() {
    // Both are stopped, the routine and the tweens on the chip, so that neither goes on working at
    // a chip already hidden.
    Stop(animationRoutine);
    Tween::StopAll(bigChip->Object());
    bigChip->Object().SetActive(false);
    panel->SetActive(false);
}

void BigChipsAnimation::StartAnimation(int chips) {
    if (!IsActive()) return; // the player has left the chips' window meanwhile
    Initialize();
    bigChipText->Print("{}", chips);
    animationRoutine = Start(Animate());
}

Routine BigChipsAnimation::Animate() {
    panel->SetActive(true);
    SoundManager::PlayOneShot(SoundEffectType::Collect);
    for (const Ref<MovingCurrencyContainer>& container : movingCurrencyContainers)
        container->Move(smallChips, StoreBuyableItem::DominoChips, secondsUntilSmallOnes);

    SceneObject& chip = bigChip->Object();
    // An earlier flight may have left the chip elsewhere, so each run begins from its own place.
    chip.SetOffset({0, 0});
    chip.SetActive(true);
    co_await FlyingCurrencyTarget::ShowAndFly(chip, StoreBuyableItem::DominoChips);
    Initialize();
}

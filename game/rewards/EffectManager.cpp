/*
 * Spreads won items evenly over the width of the screen and starts an effect of its own for each
 * that has a currency picture. The manager hands its list to the controller, sets off the stars
 * and returns the duration at once; nothing here waits.
 */
#include "game/rewards/EffectManager.h"

#include "engine/draw/Screen.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/ui/VectorUtility.h"
#include "game/ui/theme/ParticleEffect.h"

// --- What was won

void ShowBigCurrencyEffectController::Fields(FieldList& f) {
    f("effectTemplate", effectTemplate);
    f("effectParams", effectParams);
}

void ShowBigCurrencyEffectController::Execute(const std::vector<const IStoreBuyableItem*>& items) {
    // One gap more than there are items keeps both edges free: three items on 1200 pixels stand at
    // 300, 600 and 900. The 1 also keeps an empty list from dividing by zero.
    const int spacing = Screen::Size().x / (static_cast<int>(items.size()) + 1);
    int x = 0;
    for (const IStoreBuyableItem* item : items) {
        x += spacing;
        Execute(*item, VectorUtility::GetScreenCenterVertical(static_cast<float>(x)));
    }
}

void ShowBigCurrencyEffectController::Execute(const IStoreBuyableItem& item, glm::vec3 showPosition) {
    // Such an item still leaves its gap in the row, as its place was counted before.
    if (!MovingCurrencyContainer::GetCurrencySprite(item.Type())) return; // it is no currency
    ShowBigCurrencyEffect& effect = *effectTemplate->Create(&Object()).Get<ShowBigCurrencyEffect>();
    effect.ShowItem(item);
    // Init has to come before Execute, whose routine reads the places and parameters stored here.
    effect.Init(effectParams, VectorUtility::GetScreenCenter(), showPosition,
                VectorUtility::FindTargetPosition(item.Type()));
    effect.Execute();
    FlyingCurrencyTarget::Await(item.Type(), effectDuration());
}

// --- All effects

void EffectManager::Fields(FieldList& f) {
    f("bigCurrencyEffect", bigCurrencyEffect);
    f("starParticles", starParticles);
}

void EffectManager::Created() {
    if (!I) I = this;
}

float EffectManager::ShowRewards(const std::vector<const IStoreBuyableItem*>& items) {
    bigCurrencyEffect->Execute(items);
    starParticles->Show();
    return bigCurrencyEffect->effectDuration();
}

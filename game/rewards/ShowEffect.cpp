/*
 * Moves one object to where it is shown, lets it stay, moves it on to where it hides, and destroys
 * it. Init stores the places and parameters, and Execute starts the routine that reads them, so
 * Init has to come first. ShowBigCurrencyEffect adds only picture and text.
 */
#include "game/rewards/ShowEffect.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AbbrevationUtility.h"
#include "game/data/goods/IStoreBuyableItem.h"
#include "game/rewards/MovingCurrencyContainer.h"

#include <glm/common.hpp>

void ShowEffect::Init(Ref<ShowEffectParams> params, glm::vec3 startPosition, glm::vec3 newShowPosition,
                      glm::vec3 newHidePosition) {
    effectParams = params;
    showPosition = newShowPosition;
    hidePosition = newHidePosition;
    Object().SetWorldPosition(startPosition);
    // Nothing can be seen until the first step of the show animation sets a size.
    Object().SetScale(0);
}

void ShowEffect::Execute() {
    Object().SetActive(true);
    Start(ShowAndHideRoutine());
}

Routine ShowEffect::ShowAndHideRoutine() {
    co_await AnimationRoutine(showPosition, effectParams->showAnimation);
    co_await Seconds(effectParams->stayDuration);
    co_await AnimationRoutine(hidePosition, effectParams->hideAnimation);
    Object().Destroy();
}

// The way's curve may lead beyond the target and back.
Routine ShowEffect::AnimationRoutine(glm::vec3 target, Ref<AnimationParams> animation) {
    // Taken anew for each animation, so the way out begins where the way in has ended.
    const glm::vec3 start = Object().WorldPosition();
    for (float progress = 0; progress < 1;) {
        // Raised before use, so that the last step falls exactly on 1: a duration of 0.5 seconds
        // with frames of 0.2 gives the parts 0.4, 0.8 and 1.
        progress += Clock::Delta() / animation->duration;
        const float part = std::min(progress, 1.0f);
        Object().SetWorldPosition(glm::mix(start, target, animation->translateCurve.Evaluate(part)));
        Object().SetScale(animation->scaleCurve.Evaluate(part));
        co_await NextFrame();
    }
}

void ShowBigCurrencyEffect::Fields(FieldList& f) {
    f("picture", picture);
    f("text", text);
}

void ShowBigCurrencyEffect::ShowItem(const IStoreBuyableItem& item) {
    // The controller leaves out items without a sprite before it creates an effect.
    picture->picture = MovingCurrencyContainer::GetCurrencySprite(item.Type());
    text->text = "+" + AbbrevationUtility::AbbreviateNumber(static_cast<float>(item.Amount()));
}

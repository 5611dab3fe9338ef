/*
 * Finds the counter of a currency by searching the scenes, flies an object to it and puts a brass
 * border round it for the time of the flight.
 */
#include "game/results/FlyingCurrencyTarget.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Panel.h"
#include "game/ui/VectorUtility.h"

namespace {

constexpr float border = 4;
constexpr float flySeconds = 0.83f;

}

void FlyingCurrencyTarget::Fields(FieldList& f) {
    f("currencyType", currencyType);
    f("counter", counter);
}

Ref<FlyingCurrencyTarget> FlyingCurrencyTarget::Find(StoreBuyableItem type) {
    for (const Ref<FlyingCurrencyTarget>& target : Scenes::FindAll<FlyingCurrencyTarget>()) {
        if (target->currencyType == type) return target;
    }
    return nullptr;
}

void FlyingCurrencyTarget::Await(StoreBuyableItem type, float seconds) {
    const Ref<FlyingCurrencyTarget> target = Find(type);
    if (!target || !target->counter) return;
    target->counter->style.border = border;
    target->counter->style.borderColor = Color::Named("brass");
    // Otherwise the timer of an earlier flight would take the border off while a later one is
    // still under way.
    target->Stop(target->wait); // for what came before
    target->wait = target->CallLater(seconds, &FlyingCurrencyTarget::EndWait);
}

Tween FlyingCurrencyTarget::FlyTo(SceneObject& object, StoreBuyableItem type) {
    // The border starts with this call, not with the returned tween: if that began later, it would
    // arrive after the border has gone.
    Await(type, flySeconds);
    const glm::vec3 counter = Canvas::Of(object)->FromScreen(VectorUtility::FindTargetPosition(type));
    return Sequence()
        .Append(Tween::MoveInWorld(object, counter, flySeconds).With(Ease::InOutQuad))
        .Join(Tween::Scale(object, 0, flySeconds).With(Ease::InQuad));
}

void FlyingCurrencyTarget::EndWait() {
    // Setting the style anew by its own name drops the border that Await laid over it.
    if (counter) counter->SetStyle(counter->style.name);
}

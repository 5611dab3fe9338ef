#include "game/results/FlyingCurrencyTarget.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Panel.h"

namespace {

constexpr float border = 4;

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
    target->Stop(target->wait); // for what came before
    target->wait = target->CallLater(seconds, &FlyingCurrencyTarget::EndWait);
}

void FlyingCurrencyTarget::EndWait() {
    if (counter) counter->SetStyle(counter->style.name);
}

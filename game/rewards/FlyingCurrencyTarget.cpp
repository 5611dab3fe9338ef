/*
 * Finds the counter for a currency and marks it while something is on its way. Await sets the
 * border and starts a timer, whose handle is kept so that a later prize can replace it; EndWait
 * puts the style back. ShowAndFly ties this to a tween of the same length.
 */
#include "game/rewards/FlyingCurrencyTarget.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Panel.h"
#include "game/ui/VectorUtility.h"

namespace {

constexpr float border = 4;

constexpr float growSeconds = 0.3f;
constexpr float staySeconds = 1.7f;
constexpr float flySeconds = 0.83f;

}

void FlyingCurrencyTarget::Fields(FieldList& f) {
    f("currencyType", currencyType);
    f("counter", counter);
}

Ref<FlyingCurrencyTarget> FlyingCurrencyTarget::Find(StoreBuyableItem type) {
    Ref<FlyingCurrencyTarget> front;
    int frontOrder = 0;
    for (const Ref<FlyingCurrencyTarget>& target : Scenes::FindAll<FlyingCurrencyTarget>()) {
        const int order = Canvas::Of(target->Object())->order;
        // The highest canvas order wins, and of equal ones the first found. Asking for front lets
        // the first match in whatever its order, even a negative one.
        if (target->currencyType != type || (front && order <= frontOrder)) continue;
        front = target;
        frontOrder = order;
    }
    return front;
}

void FlyingCurrencyTarget::Await(StoreBuyableItem type, float seconds) {
    const Ref<FlyingCurrencyTarget> target = Find(type);
    if (!target || !target->counter) return;
    target->counter->style.border = border;
    target->counter->style.borderColor = Color::Named("brass");
    // If a timer had 0.5 seconds left and a new prize needed 2.83, the old one would end the mark
    // far too early.
    target->Stop(target->wait); // for what came before
    target->wait = target->CallLater(seconds, &FlyingCurrencyTarget::EndWait);
}

Tween FlyingCurrencyTarget::ShowAndFly(SceneObject& prize, StoreBuyableItem type) {
    // 0.3 + 1.7 + 0.83 = 2.83 seconds, as long as the sequence below.
    Await(type, growSeconds + staySeconds + flySeconds);
    // The place is taken before the prize grows and stays; a counter that moves meanwhile is not
    // followed.
    const glm::vec3 counter = Canvas::Of(prize)->FromScreen(VectorUtility::FindTargetPosition(type));
    prize.SetScale(0);
    return Sequence()
        .Append(Tween::Scale(prize, 1, growSeconds).With(Ease::OutBack))
        .Interval(staySeconds)
        .Append(Tween::MoveInWorld(prize, counter, flySeconds).With(Ease::InOutQuad))
        .Join(Tween::Scale(prize, 0, flySeconds).With(Ease::InQuad));
}

void FlyingCurrencyTarget::EndWait() {
    // Await wrote into the style itself, so the named one is applied again to drop border and
    // colour.
    if (counter) counter->SetStyle(counter->style.name);
}

/*
 * Does all its work from OnCreate: the item of the view model fills picture and text, a sound
 * plays, the counter is told when to expect the prize, and one sequence moves the container and
 * dismisses the window. The same three durations feed the counter's mark and the tween, which
 * keeps them in step.
 */
#include "game/rewards/FlyingCurrencyView.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/rewards/FlyingCurrencyTarget.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/ui/VectorUtility.h"
#include "game/ui/sound/SoundManager.h"

#include <fmt/format.h>

namespace {

constexpr glm::vec3 startAngles(0, 0, -80);
// Ten degrees too far, which the settling takes back, just as the scale goes from 0 over 1.5 to 1.
constexpr glm::vec3 swungAngles(0, 0, 10);
constexpr float swungScale = 1.5f;
constexpr float swingSeconds = 0.3f;
constexpr float settleSeconds = 0.2f;
constexpr float flySeconds = 0.5f;

}

void FlyingCurrencyView::Fields(FieldList& f) {
    Window::Fields(f);
    f("container", container);
    f("imgCurrency", imgCurrency);
    f("txtValue", txtValue);
}

void FlyingCurrencyView::OnCreate(const Bundle& bundle) {
    const FlyingCurrencyViewConfig::Item& item = bundle.Get<FlyingCurrencyViewModel>("viewModel")->Config();
    ShowItem(item);
    SoundManager::PlayOneShot(SoundEffectType::Collect);
    // 0.3 + 0.2 + 0.5 = 1 second, the sum of the three steps in Fly. A step added there has to be
    // added here.
    FlyingCurrencyTarget::Await(item.type, swingSeconds + settleSeconds + flySeconds);
    Fly(VectorUtility::CalculateTargetPosition(item.type));
}

void FlyingCurrencyView::ShowItem(const FlyingCurrencyViewConfig::Item& item) {
    const bool isExperience = item.type == StoreBuyableItem::Experience;
    // GetCurrencySprite has no picture for experience, so the image is switched off and the text
    // names the unit: 50 gives "+50 XP!".
    imgCurrency->Object().SetActive(!isExperience);
    imgCurrency->picture = MovingCurrencyContainer::GetCurrencySprite(item.type);
    txtValue->text =
        isExperience ? fmt::format("+{} XP!", item.amount) : "+" + AmountHelper::GetFullText(item.amount);
}

void FlyingCurrencyView::Fly(glm::vec2 counter) {
    container->SetAngles(startAngles);
    container->SetScale(0);
    // A Join runs together with the Append before it, so turning and moving each share their step
    // with a change of size.
    Sequence()
        .Append(Tween::Turn(*container, swungAngles, swingSeconds))
        .Join(Tween::Scale(*container, swungScale, swingSeconds))
        .Append(Tween::Turn(*container, glm::vec3(0), settleSeconds))
        .Join(Tween::Scale(*container, 1, settleSeconds))
        .Append(Tween::Move(*container, glm::vec3(counter, 0), flySeconds))
        .Join(Tween::Scale(*container, 0, flySeconds))
        .Then(this, &FlyingCurrencyView::DismissNow);
}

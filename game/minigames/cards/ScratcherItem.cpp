/*
 * Watches the part of the cover that lies over one amount. Each scratch is checked against that
 * place: OnTouch tells how much is uncovered, and OnScretched follows once when that is enough,
 * until Reset makes the cell ready again.
 */
#include "game/minigames/cards/ScratcherItem.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"

namespace {

constexpr float CompleteEdge = 0.85f;
constexpr float blinkSeconds = 0.5f;

}

void ScratcherItem::Fields(FieldList& f) {
    f("txtAmount", txtAmount);
    f("scratch", scratch);
    f("imgSignal", imgSignal);
    f("shade", shade);
}

void ScratcherItem::Created() {
    scratch->OnScratched.Add(this, &ScratcherItem::OnScratchProgressHandler);
}

void ScratcherItem::Setup(const ScratcherGameConfig::Item& item) {
    id = item.id;
    // A negative amount becomes 0 before the cast, which would turn -1 into 18446744073709551615.
    txtAmount->text = AmountHelper::GetText(static_cast<std::uint64_t>(std::max(item.amount, 0)));
}

void ScratcherItem::Reset() {
    isScratched = false;
    scratch->Clear();
    imgSignal->SetActive(false);
    shade->SetActive(false);
}

void ScratcherItem::ShowWinSignal() {
    imgSignal->SetActive(true);
    GroupOpacity& signal = GroupOpacity::Of(*imgSignal);
    // A blink from an earlier win must not run along with the new one, and the fade to 0 needs
    // full opacity to start from.
    Tween::StopAll(signal);
    signal.opacity = 1;
    Tween::Field(signal, &GroupOpacity::opacity, 0, blinkSeconds).Repeat(Tween::endless);
}

void ScratcherItem::Darken() {
    shade->SetActive(true);
}

void ScratcherItem::OnScratchProgressHandler(const Rect& touched) {
    const Rect amount = AmountPlace();
    // The cells share one cover, so scratches over other cells arrive here too.
    if (isScratched || !ScratchCover::Overlap(amount, touched)) return;
    const float progress = scratch->Scratched(amount);
    OnTouch.Raise(progress);
    if (progress < CompleteEdge) return;
    isScratched = true;
    OnScretched.Raise(id);
}

// On the cover.
Rect ScratcherItem::AmountPlace() const {
    const SceneObject& amount = txtAmount->Object();
    const Rect own = amount.Rectangle();
    // Just the corner is converted. The size is kept, which fits as long as the amount and the
    // cover have the same scale and rotation.
    const glm::vec2 corner(scratch->Object().FromWorld(amount.ToWorld(glm::vec3(own.min, 0))));
    return {corner, own.size};
}

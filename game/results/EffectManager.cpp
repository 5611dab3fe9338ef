/*
 * Lays out rewards in a row, each an icon with its amount, and sends each to the counter of its
 * currency. ShowRewards gives the places, and ShowReward queues the whole animation at once, with
 * delays instead of callbacks: half a second to rise, one to stay, half to fly.
 */
#include "game/results/EffectManager.h"

#include "engine/scene/Scenes.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/results/FlyingCurrencyTarget.h"

namespace {

constexpr float distance = 280;
constexpr glm::vec2 iconSize(160);
constexpr glm::vec3 amountPlace(0, -120, 0);

constexpr float riseSeconds = 0.5f;
constexpr float staySeconds = 1;
constexpr float flySeconds = 0.5f;

std::string_view PictureOf(StoreBuyableItem item) {
    switch (item) {
    case StoreBuyableItem::GoldBones: return "currency-gold-bone";
    case StoreBuyableItem::Token: return "currency-token";
    default: return "currency-chips";
    }
}

Ref<FlyingCurrencyTarget> TargetOf(StoreBuyableItem item) {
    for (const Ref<FlyingCurrencyTarget>& target : Scenes::FindAll<FlyingCurrencyTarget>()) {
        if (target->currencyType == item) return target;
    }
    return nullptr;
}

}

void EffectManager::Created() {
    // An instance that comes later does not replace the one that is set.
    if (!I) I = this;
}

float EffectManager::ShowRewards(const std::vector<const IStoreBuyableItem*>& items) {
    // Centres the row: three items stand at -280, 0 and 280, two at -140 and 140.
    float x = -distance * static_cast<float>(items.size() - 1) / 2;
    for (const IStoreBuyableItem* item : items) {
        ShowReward(*item, x);
        x += distance;
    }
    return riseSeconds + staySeconds + flySeconds;
}

void EffectManager::ShowReward(const IStoreBuyableItem& item, float x) {
    SceneObject& reward = SceneObject::New("reward", &Object());
    reward.MakeInterface();
    reward.SetSize(iconSize);
    reward.SetScale(0);
    reward.Add<Image>().picture = Picture::Load(PictureOf(item.Type()));
    SceneObject& amount = SceneObject::New("amount", &reward);
    amount.MakeInterface();
    amount.SetPosition(amountPlace);
    Text& text = amount.Add<Text>();
    text.SetStyle("counter");
    text.Print("{}", item.Amount());

    const Ref<FlyingCurrencyTarget> target = TargetOf(item.Type());
    // The goal is read once, here, so a counter that moves later is missed. Without a counter the
    // reward shrinks back to the spot where it was made.
    const glm::vec3 end = target ? target->GetWorldPosition() : reward.WorldPosition();
    Tween::MoveX(reward, x, riseSeconds);
    Tween::Scale(reward, 1, riseSeconds).With(Ease::OutBack);
    Tween::MoveInWorld(reward, end, flySeconds).After(riseSeconds + staySeconds);
    Tween::Scale(reward, 0, flySeconds).After(riseSeconds + staySeconds);
    // The same sum that ShowRewards returns, two seconds: a change to the phases has to reach
    // both.
    reward.Destroy(riseSeconds + staySeconds + flySeconds);
}

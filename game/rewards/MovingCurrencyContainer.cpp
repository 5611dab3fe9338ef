/*
 * Creates all pictures at once but inactive, waits, and then sends them off one by one from random
 * places around the container. Each gets its sprite and target only at its launch, and from then
 * on its own MovingCurrencyElement moves and destroys it. GetCurrencySprite also tells other
 * effects whether an item is a currency.
 */
#include "game/rewards/MovingCurrencyContainer.h"

#include "engine/scene/Random.h"
#include "engine/scene/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/rewards/MovingCurrencyElement.h"
#include "game/store/CurrencyInfo.h"
#include "game/ui/VectorUtility.h"

void MovingCurrencyContainer::Fields(FieldList& f) {
    f("targetObject", targetObject);
    f("objectTemplate", objectTemplate);
}

void MovingCurrencyContainer::Move(int objectsCount, StoreBuyableItem item, float delayBeforeLaunch) {
    Start(MoveRoutine(objectsCount, item, delayBeforeLaunch));
}

Routine MovingCurrencyContainer::MoveRoutine(int objectsCount, StoreBuyableItem item,
                                             float delayBeforeLaunch) {
    std::vector<Ref<SceneObject>> elements;
    for (int i = 0; i < objectsCount; ++i) elements.push_back(InstantiateElement());
    if (delayBeforeLaunch > 0) {
        co_await Seconds(delayBeforeLaunch);
    } else {
        // Without a delay, or with a negative one, the first launch still comes a frame after the
        // call.
        co_await NextFrame();
    }
    for (const Ref<SceneObject>& element : elements) {
        // An element may be destroyed during the waits. The first one missing ends the whole
        // series, and those after it are not launched.
        if (!element) co_return;
        LaunchMove(*element, item);
        co_await NextFrame();
    }
}

Ref<SceneObject> MovingCurrencyContainer::InstantiateElement() {
    SceneObject& element = objectTemplate->Create(&Object());
    element.SetActive(false);
    element.SetAngles({0, 0, Random::Range(0.0f, 360.0f)});
    return &element;
}

void MovingCurrencyContainer::LaunchMove(SceneObject& element, StoreBuyableItem item) {
    element.SetActive(true);
    element.SetPosition({Random::Range(-155, 100), Random::Range(-60, 70), 0});
    element.Get<Image>()->picture = GetCurrencySprite(item);
    // The element moves in the world, while the counter's place is one of the screen, so it is
    // converted through the container's canvas. A targetObject needs no conversion.
    element.Get<MovingCurrencyElement>()->MoveToTarget(
        targetObject ? targetObject->WorldPosition()
                     : Canvas::Of(Object())->FromScreen(VectorUtility::FindTargetPosition(item)));
}

Ref<Picture> MovingCurrencyContainer::GetCurrencySprite(StoreBuyableItem item) {
    switch (item) {
    case StoreBuyableItem::DominoChips: return CurrencyInfo::I->GetIcon(CurrencyType::DominoChips);
    case StoreBuyableItem::GoldBones: return CurrencyInfo::I->GetIcon(CurrencyType::GoldBone);
    case StoreBuyableItem::Token: return CurrencyInfo::I->GetIcon(CurrencyType::Token);
    default: return nullptr;
    }
}

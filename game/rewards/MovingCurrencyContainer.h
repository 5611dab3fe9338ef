#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/goods/StoreBuyableItem.h"

class Picture;
class Template;

// Lets a currency fly from here to its counter at the top of the menu, or to another object.
class MovingCurrencyContainer : public Component {
public:
    Ref<SceneObject> targetObject; // the counter if there is none
    Ref<Template> objectTemplate;

    // So many pictures, one a frame, after some seconds.
    void Move(int objectsCount, StoreBuyableItem item, float delayBeforeLaunch = 0);

    // None for what is no currency.
    static Ref<Picture> GetCurrencySprite(StoreBuyableItem item);

    void Fields(FieldList& f) override;

private:
    Routine MoveRoutine(int objectsCount, StoreBuyableItem item, float delayBeforeLaunch);
    Ref<SceneObject> InstantiateElement();
    void LaunchMove(SceneObject& element, StoreBuyableItem item);
};

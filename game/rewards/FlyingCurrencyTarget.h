#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/goods/StoreBuyableItem.h"

class Panel;
class Tween;

// Marks the counter to which a won currency flies. Until that has arrived, the counter's border is brass.
class FlyingCurrencyTarget : public Component {
public:
    StoreBuyableItem currencyType = StoreBuyableItem::DominoChips;

    // The one in front, as a window may cover that of the scene. None if there is no such counter.
    static Ref<FlyingCurrencyTarget> Find(StoreBuyableItem type);
    // Something of it arrives after so many seconds.
    static void Await(StoreBuyableItem type, float seconds);
    // Shows something that was won for two seconds. Then it flies there, where it is gone.
    static Tween ShowAndFly(SceneObject& prize, StoreBuyableItem type);

    glm::vec3 GetWorldPosition() const { return Object().WorldPosition(); }

    void Fields(FieldList& f) override;

protected:
    void Disabled() override { EndWait(); }

private:
    void EndWait();

    Ref<Panel> counter;
    Handle wait;
};

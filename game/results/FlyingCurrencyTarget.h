#pragma once
#include "engine/scene/SceneObject.h"
#include "game/store/StoreBuyableItem.h"

// Marks the counter to which a won currency flies.
class FlyingCurrencyTarget : public Component {
public:
    StoreBuyableItem currencyType = StoreBuyableItem::DominoChips;

    glm::vec3 GetWorldPosition() const { return Object().WorldPosition(); }

    void Fields(FieldList& f) override { f("currencyType", currencyType); }
};

/*
 * Lends shadows out of a pool that grows on demand. TurnShadowOn takes the shadow that already
 * follows the tile, else one without a tile, which Find returns for null, and creates a new one
 * only if there is neither. So a tile never gets two.
 */
#include "game/scenery/ShadowFactory.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "game/scenery/BoneShadow.h"

void ShadowFactory::Fields(FieldList& f) {
    f("shadowTemplate", shadowTemplate);
}

BoneShadow* ShadowFactory::Find(const SceneObject* tile) const {
    for (const Ref<BoneShadow>& shadow : tableShadows) {
        if (shadow->ShadowParent.Get() == tile) return &*shadow;
    }
    return nullptr;
}

void ShadowFactory::TurnShadowOn(const SceneObject& tile, bool isOffCloth) {
    BoneShadow* shadow = Find(&tile);
    if (!shadow) shadow = Find(nullptr); // one whose tile has gone
    if (!shadow) {
        shadow = &*shadowTemplate->Create(&Object()).Get<BoneShadow>();
        tableShadows.push_back(shadow);
    }
    shadow->Follow(tile, isOffCloth);
}

void ShadowFactory::TurnShadowOff(const SceneObject& tile) {
    // The shadow keeps its ShadowParent, so the next TurnShadowOn for this tile finds the same one
    // again.
    if (const BoneShadow* shadow = Find(&tile)) shadow->Object().SetActive(false);
}

void ShadowFactory::ResetAllShadows() {
    for (const Ref<BoneShadow>& shadow : tableShadows) {
        shadow->ShadowParent = nullptr;
        shadow->Object().SetActive(false);
    }
}

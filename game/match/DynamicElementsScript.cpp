/*
 * Hides the panel and its effects together, but brings back only the panel; the effects stay off
 * until switched on elsewhere.
 */
#include "game/match/DynamicElementsScript.h"

#include "engine/scene/SceneObject.h"

void DynamicElementsScript::Fields(FieldList& f) {
    f("movingPanel", movingPanel);
    f("effects", effects);
}

void DynamicElementsScript::EnableUI() {
    movingPanel->SetActive(true);
}

void DynamicElementsScript::DisableObjects() {
    movingPanel->SetActive(false);
    for (const Ref<SceneObject>& effect : effects) effect->SetActive(false);
}

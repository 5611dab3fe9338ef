#include "game/match/Level.h"

#include "engine/scene/SceneObject.h"
#include "game/match/DynamicElementsScript.h"

void PlayerBehavior::Fields(FieldList& f) {
    f("timeoutParticles", timeoutParticles);
}

void PlayerBehavior::SetTimeoutParticles(bool areOn) {
    timeoutParticles->SetActive(areOn);
}

void Level::Fields(FieldList& f) {
    f("DynamicElementScript", DynamicElementScript);
    f("Players", Players);
    f("baseInterface", baseInterface);
}

void Level::Created() {
    I = this;
}

void Level::ShowUI() {
    baseInterface->SetActive(true);
}

void Level::HideUI() {
    baseInterface->SetActive(false);
}

#include "game/match/hud/OpponentUI.h"

#include "engine/scene/SceneObject.h"

void OpponentUI::Fields(FieldList& f) {
    PlayerUI::Fields(f);
    f("drawingBoneMessage", drawingBoneMessage);
}

void OpponentUI::ShowDrawBoneMessage() {
    drawingBoneMessage->SetActive(true);
}

void OpponentUI::HideDrawBoneMessage() {
    drawingBoneMessage->SetActive(false);
}

/*
 * Adds two signs to the panel of PlayerUI, one for drawing tiles and one below a message that
 * blocks.
 */
#include "game/match/hud/OpponentUI.h"

#include "engine/scene/SceneObject.h"
#include "game/match/tutorial/TutorialGame.h"

void OpponentUI::Fields(FieldList& f) {
    PlayerUI::Fields(f);
    f("drawingBoneMessage", drawingBoneMessage);
    f("tapAnywhereMessageA", tapAnywhereMessageA);
}

void OpponentUI::ShowDrawBoneMessage() {
    drawingBoneMessage->SetActive(true);
}

void OpponentUI::HideDrawBoneMessage() {
    drawingBoneMessage->SetActive(false);
}

void OpponentUI::ShowTheMessage(const ChatMessage& message, bool block, bool forever) {
    PlayerUI::ShowTheMessage(message, block, forever);
    // Set either way, so a message that doesn't block removes the sign of one that did.
    tapAnywhereMessageA->SetActive(block);
}

void OpponentUI::HideShadow() {
    PlayerUI::HideShadow();
    // While the tutorial halts the game, the sign outlasts the shadow.
    if (!TutorialGame::hasHaltedGame) tapAnywhereMessageA->SetActive(false);
}

/*
 * Opens the window with the rings marked anew and the list at its start, and lets the animator
 * switch between the rings and what is told about them.
 */
#include "game/profile/items/RingsWindowBehavior.h"

#include "engine/scene/Animator.h"
#include "game/profile/items/RingsBlock.h"

void RingsWindowBehavior::Fields(FieldList& f) {
    PanelWindow::Fields(f);
    f("infoBlock", infoBlock);
    f.Action("ShowRingsInfo", &RingsWindowBehavior::ShowRingsInfo);
    f.Action("CloseRingsInfo", &RingsWindowBehavior::CloseRingsInfo);
}

void RingsWindowBehavior::ShowWindow() {
    PanelWindow::ShowWindow();
    infoBlock->Init();
}

void RingsWindowBehavior::ShowRingsInfo() {
    // Also stops a list that is still rolling, so that it stands at its start when the player
    // comes back.
    infoBlock->ResetContainerPosition();
    animator->Fire("ShowInfo");
}

void RingsWindowBehavior::CloseRingsInfo() {
    animator->Fire("ShowRings");
}

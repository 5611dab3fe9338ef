/*
 * Gives a panel time to move out: HideWindow fires the animation and EndHide switches the object
 * off 0.8 seconds later, unless ShowWindow comes in between and cancels it.
 */
#include "game/menu/PanelWindow.h"

#include "engine/scene/Animator.h"

namespace {

constexpr float hideSeconds = 0.8f;

}

void PanelWindow::Fields(FieldList& f) {
    FullscreenWindowBehavior::Fields(f);
    f("animator", animator);
}

void PanelWindow::ShowWindow() {
    Stop(hiding);
    Object().SetActive(true);
    animator->Fire("ShowWindow");
    FullscreenWindowBehavior::ShowWindow();
}

void PanelWindow::HideWindow() {
    if (hiding) return;
    animator->Fire("HideWindow");
    hiding = CallLater(hideSeconds, &PanelWindow::EndHide);
}

void PanelWindow::EndHide() {
    Object().SetActive(false);
    FullscreenWindowBehavior::HideWindow();
}

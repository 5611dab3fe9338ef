/*
 * Adds a Hide animation to what the base window does on hiding, and has an action that goes one
 * step back in the menu history.
 */
#include "game/menu/NotOpenYet.h"

#include "engine/scene/Animator.h"
#include "game/menu/MainMenuManager.h"
#include "game/ui/windows/MenuHistory.h"

void NotOpenYet::Fields(FieldList& f) {
    FullscreenWindowBehavior::Fields(f);
    f("type", type);
    f("animator", animator);
    f.Action("Leave", &NotOpenYet::Leave);
}

void NotOpenYet::HideWindow() {
    FullscreenWindowBehavior::HideWindow();
    animator->Set("Hide", true);
}

void NotOpenYet::Leave() {
    MainMenuManager::I->menuHistory->Back();
}

/*
 * Sets up the controller of the free chips each time the page is enabled, Construct before
 * Initialize, and leaves by one step back in the menu's history.
 */
#include "game/store/upsells/GetFreeChipsNewDialog.h"

#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/minigames/chips/FreeChipsController.h"

void GetFreeChipsNewDialog::Fields(FieldList& f) {
    f("freeChipsController", freeChipsController);
    f.Action("HideFreeChipsDialog", &GetFreeChipsNewDialog::HideFreeChipsDialog);
}

void GetFreeChipsNewDialog::Enabled() {
    freeChipsController->Construct();
    freeChipsController->Initialize();
}

void GetFreeChipsNewDialog::HideFreeChipsDialog() {
    MainMenuManager::I->menuHistory->Back();
}

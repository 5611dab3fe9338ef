#include "game/store/upsells/GetFreeChipsNewDialog.h"

#include "game/menu/MainMenuManager.h"
#include "game/minigames/FreeChipsController.h"
#include "game/ui/windows/MenuHistory.h"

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

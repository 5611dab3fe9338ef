/*
 * Gets the older page ready, if the window has one, between activating its own object and letting
 * PanelWindow do the showing.
 */
#include "game/minigames/chips/FreeChipsFullscreenWindowBehavior.h"

#include "engine/scene/SceneObject.h"
#include "game/store/upsells/GetFreeChipsDialog.h"
#include "game/store/upsells/UpsellScreenManager.h"

void FreeChipsFullscreenWindowBehavior::Fields(FieldList& f) {
    PanelWindow::Fields(f);
    f("freeChipsDialog", freeChipsDialog);
}

// The older page is not seen without a pack to offer.
void FreeChipsFullscreenWindowBehavior::ShowWindow() {
    Object().SetActive(true);
    if (const Ref<GetFreeChipsDialog> page = freeChipsDialog) {
        const UpsellScreen* pack =
            UpsellScreenManager::I->TryGetUpsell(page->UpsellType(), page->DialogType());
        if (pack) page->Initialize(*pack);
        // Set on each opening, so a page left active by an earlier one disappears when there is no
        // pack now.
        page->Object().SetActive(pack != nullptr);
    }
    PanelWindow::ShowWindow();
}

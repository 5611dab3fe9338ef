/*
 * Records the free chips button as the purchase reason, then opens the dialog.
 */
#include "game/minigames/FreeChipsButton.h"

#include "game/ads_analytics/PurchaseAnalytics.h"
#include "game/ui/DialogManager.h"

void FreeChipsButton::OnClick() {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::FreeChipsButton);
    DialogManager::Instance->ShowFreeChipsDialog();
}

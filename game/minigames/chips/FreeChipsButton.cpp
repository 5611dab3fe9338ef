/*
 * Records this button as the purchase reason before the free chips dialog opens.
 */
#include "game/minigames/chips/FreeChipsButton.h"

#include "game/analytics/PurchaseAnalytics.h"
#include "game/ui/DialogManager.h"

void FreeChipsButton::OnClick() {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::FreeChipsButton);
    DialogManager::Instance->ShowFreeChipsDialog();
}

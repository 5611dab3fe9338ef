/*
 * Notes the purchase reason, looks for the upsell closest to the price, and opens its dialog. If
 * the manager, the tier or the dialog is missing, null is passed along to the last line, which
 * then calls close.
 */
#include "game/store/LowChips.h"

#include "game/ads_analytics/PurchaseAnalytics.h"
#include "game/store/UpsellDialog.h"
#include "game/store/UpsellScreenManager.h"
#include "game/ui/DialogManager.h"

void OfferChips(int price, const Callback<>& close, const Callback<>& afterBuy) {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowChips);
    const Ref<UpsellScreenManager> upsells = UpsellScreenManager::I;
    const UpsellScreen* tier =
        upsells ? upsells->GetClosestUpsellToPurchase(price, StoreBuyableItem::DominoChips) : nullptr;
    const Ref<UpsellDialog> dialog =
        tier ? DialogManager::Instance->ShowUpsellDialog(tier->upsellDialogType, close, afterBuy) : nullptr;
    dialog ? dialog->ShowPrice(price) : close();
}

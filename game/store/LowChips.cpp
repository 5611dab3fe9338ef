#include "game/store/LowChips.h"

#include "game/ads_analytics/PurchaseAnalytics.h"
#include "game/data/AmountHelper.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

void TellOfWager(int wager) {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowChips);
    const LocalizationService& texts = *LocalizationService::I;
    DialogManager::Instance->ShowUniversalImageDialog(
        texts.GetString("menu_dialog_upsell_domino_chips_header"),
        texts.GetString("label_low_chips_message", AmountHelper::GetFullText(wager)), "currency-chips",
        UniversalDialogType::WarningNotEnoughMoneyForGame);
}

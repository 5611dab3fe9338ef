/*
 * Leads a player without enough chips to an offer. OfferChips shows the dialog of the tier closest
 * to the price. The other two go the same way unless he has bought lately; then one opens the
 * store and the other asks the network for the packs, which ShowPacks puts in a window when they
 * arrive.
 */
#include "game/store/upsells/LowChips.h"

#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/Situation.h"
#include "game/data/conditions/NeedChipsUpsellCondition.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/store/upsells/UpsellScreenManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/windows/WindowService.h"

namespace {

bool HasBoughtLately() {
    return !NeedChipsUpsellCondition().Condition();
}

// Keeps the date before the caller's action runs, so that an offer made by that action already
// counts this purchase.
Callback<> RememberPurchase(const Callback<>& afterBuy) {
    return {DialogManager::Instance.Get(), [afterBuy] {
                NeedChipsUpsellCondition().SetPurchaseDate();
                afterBuy();
            }};
}

// Nothing is sold without a connection, and he is told so.
bool CanBuyNow() {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowChips);
    // This has to come before the message about the connection, or it would close that message
    // too.
    DialogManager::Instance->CloseAllOpenDialogs();
    if (Situation::LostConnectionMain()) DialogManager::Instance->ShowNoInternetDialog();
    return !Situation::LostConnectionMain();
}

void ShowPacks(const std::vector<DominoChipsCurrency>& packs) {
    // Listens for one answer only. Otherwise each later load of the store would open the window
    // again.
    Services::Get<NetworkService>()->OnStoreDCLoaded.Remove(&ShowPacks);
    Services::Get<WindowService>()->ShowNeedChipsUpsell(packs);
}

}

void OfferChips(int price, const Callback<>& close, const Callback<>& afterBuy) {
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowChips);
    const Ref<UpsellScreenManager> upsells = UpsellScreenManager::I;
    // Without a manager, a tier or a dialog there is nothing to wait for, and close runs at once.
    const UpsellScreen* tier =
        upsells ? upsells->GetClosestUpsellToPurchase(price, StoreBuyableItem::DominoChips) : nullptr;
    const Ref<UpsellDialog> dialog =
        tier ? DialogManager::Instance->ShowUpsellDialog(tier->upsellDialogType, close, afterBuy) : nullptr;
    dialog ? dialog->ShowPrice(price) : close();
}

void OfferChipsForRoom(int wager, const Callback<>& close, const Callback<>& afterBuy) {
    if (!HasBoughtLately()) return OfferChips(wager, close, RememberPurchase(afterBuy));
    if (CanBuyNow())
        MainMenuManager::I->info->OpenStore(StoreSubPageBehavior::SubPageType::DominoChips, WindowType::None);
}

void OfferChipsForNextMatch(int wager, const Callback<>& close, const Callback<>& afterBuy) {
    if (!HasBoughtLately()) return OfferChips(wager, close, RememberPurchase(afterBuy));
    close(); // the list of packs may never come
    if (!CanBuyNow()) return;
    NetworkService& network = *Services::Get<NetworkService>();
    // Taken off before it is added, so that two requests before an answer still open one window.
    network.OnStoreDCLoaded.Remove(&ShowPacks);
    network.OnStoreDCLoaded.Add(&ShowPacks);
    network.GetDominoChips();
}

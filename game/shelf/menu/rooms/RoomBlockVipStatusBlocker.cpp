/*
 * Locks a room's button behind VIP status. CheckForVip works out the whole state from the
 * condition and the user's vip flag, and it runs on enabling, on user updates and as the callback
 * of the upsell window. Activate and Deactivate act apart from that, on the original button's
 * interactivity.
 */
#include "game/shelf/menu/rooms/RoomBlockVipStatusBlocker.h"

#include "engine/ui/Button.h"
#include "game/data/IDataService.h"
#include "game/data/conditions/PW1128.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"
#include "game/ui/windows/WindowService.h"

void RoomBlockVipStatusBlocker::Fields(FieldList& f) {
    f("panelBlock", panelBlock);
    f("bttnUnlock", bttnUnlock);
    f("originalBttn", originalBttn);
    f.Action("Activate", &RoomBlockVipStatusBlocker::Activate);
    f.Action("Deactivate", &RoomBlockVipStatusBlocker::Deactivate);
}

void RoomBlockVipStatusBlocker::Enabled() {
    dataService = Services::Get<IDataService>();
    dataService->User().OnUpdated.AddForNow(this, &RoomBlockVipStatusBlocker::TakeUser);
    bttnUnlock->OnClick.AddForNow(this, &RoomBlockVipStatusBlocker::Unlock);
    // Sets the state at once, as the subscriptions above report later changes only.
    CheckForVip();
}

void RoomBlockVipStatusBlocker::CheckForVip() {
    const bool areRoomsKept = PW1128_VipStatusCondition(*dataService).Condition();
    const bool isOpen = dataService->User().vip;
    // The panel shows when the condition holds and the user is no VIP.
    panelBlock->SetActive(areRoomsKept && !isOpen);
    // Without the condition just the panel is hidden, and both buttons keep the state they had.
    if (!areRoomsKept) return;
    bttnUnlock->Object().SetActive(!isOpen);
    // Exactly one of the two buttons is active: the unlock button for others, the original one for
    // a VIP.
    originalBttn->Object().SetActive(isOpen);
}

void RoomBlockVipStatusBlocker::Unlock() {
    Services::Get<WindowService>()->ShowVipStatusUpsell({this, &RoomBlockVipStatusBlocker::CheckForVip});
}

void RoomBlockVipStatusBlocker::Activate() {
    originalBttn->isInteractable = true;
}

void RoomBlockVipStatusBlocker::Deactivate() {
    originalBttn->isInteractable = false;
    // Activate doesn't undo this. The panel can return with the next CheckForVip.
    panelBlock->SetActive(false);
}

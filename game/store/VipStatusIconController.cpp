/*
 * Shows or hides a panel according to the user's vip flag, both when enabled and at each update of
 * the user's data.
 */
#include "game/store/VipStatusIconController.h"

#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"

void VipStatusIconController::CheckVipStatus(const UserData& user) {
    vipPanel->SetActive(user.vip);
}

void VipStatusIconController::Enabled() {
    UserData& user = Services::Get<IDataService>()->User();
    user.OnUpdated.AddForNow(this, &VipStatusIconController::CheckVipStatus);
    // The event tells only of later changes, so the present state is applied here.
    CheckVipStatus(user);
}

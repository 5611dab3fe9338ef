/*
 * Shows the level and ring notices that the stored UI flow flags ask for, and tells the server of
 * the chips lost to bots that the preferences hold.
 */
#include "game/core/MenuNotices.h"

#include "engine/store/Preferences.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/SettingsData.h"
#include "game/net/NetworkService.h"
#include "game/profile/LevelInfo.h"
#include "game/ui/DialogManager.h"

void ShowMenuNotices() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    // Taken by reference, so that clearing the flag below changes the settings themselves and the
    // level is not told again at the next visit.
    OldUiFlow& flow = dataService->Settings().OldUiFlow;
    if (flow.ShowLevelDialogInMainMenu) {
        const int level = dataService->Player().Level();
        DialogManager::Instance->ShowLevelDialog(LevelInfo::I->GetData(level).Name, level);
        flow.ShowLevelDialogInMainMenu = false;
        MainManager::I->someDialogWasShownWhileLoadingMainMenu = true;
    }
    if (flow.ShowRingDialog) MainManager::I->TryToShowNewRingDialogWhileLoadingMainMenu();
}

void ReportChipsLostToBots() {
    const auto amount = static_cast<int>(Preferences::Whole("profileLoseToBot"));
    // Zero, as when nothing was lost, sends nothing.
    if (amount > 0) Services::Get<NetworkService>()->SendBankAdd(amount);
}

#include "game/core/MainManager.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/ui/DialogManager.h"

void MainManager::TryToShowNewRingDialogWhileLoadingMainMenu() {
    if (const Ref<DialogManager> dialogs = DialogManager::Instance) dialogs->ShowNewRingDialog();
    Services::Get<IDataService>()->Settings().OldUiFlow.DisableRingDialogShow();
}

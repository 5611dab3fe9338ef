#include "game/core/MainManager.h"

#include "engine/scene/SceneObject.h"
#include "engine/store/Preferences.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"
#include "game/net/NetworkService.h"
#include "game/ui/DialogManager.h"
#include "game/ui/WindowService.h"

void MainManager::Dispose() {
    I = nullptr;
    Object().Destroy();
}

void MainManager::SetFirstLoading(bool isFirst) {
    Preferences::SetWhole("isFirstLoading", isFirst);
}

void MainManager::FireOnPostLoadMainMenu() {}

void MainManager::LoadProfileOffline() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->User().LoadOffline(*Services::Get<NetworkService>());
    dataService->Player().LoadOffline();
}

void MainManager::HideNoAdsBanner(bool useAnimation) {
    const Ref<WindowService> windows = Services::Get<WindowService>();
    windows->HideNoAdsUpsell();
    windows->HideNoAdsBanner(useAnimation);
}

void MainManager::TryToShowNewRingDialogWhileLoadingMainMenu() {
    if (const Ref<DialogManager> dialogs = DialogManager::Instance) dialogs->ShowNewRingDialog();
    Services::Get<IDataService>()->Settings().OldUiFlow.DisableRingDialogShow();
}

#include "game/core/MainManager.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Preferences.h"
#include "game/core/Constants.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"
#include "game/net/NetworkService.h"
#include "game/social/SocialManager.h"
#include "game/ui/DialogManager.h"
#include "game/ui/WindowService.h"

void MainManager::Dispose() {
    I = nullptr;
    Object().Destroy();
}

void MainManager::Restart() {
    Dispose();
    Scenes::Load(Constants::SceneName::StartScene);
}

void MainManager::DeleteProgress() {
    if (SocialManager::instance) SocialManager::instance->DeleteData();
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->User().Reset();
    dataService->Player().Reset();
    Restart();
}

void MainManager::LoadMainMenuWithPayload(const std::function<void()>& action) {
    Scenes::Load(Constants::SceneName::MainMenu, action);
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

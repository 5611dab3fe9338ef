#include "game/ui/MenuHistory.h"

#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/social/AuthData.h"
#include "game/social/SocialWrapperBase.h"
#include "game/ui/BigLoadingBehaviour.h"

bool MenuHistory::AtOfflineWindow() const {
    return currentWindow == WindowType::OfflineGameScreen;
}

void MenuHistory::SwitchWindow(WindowType window) {
    if (window == currentWindow) return;
    currentWindow = window;
    OnScreenSwitched.Raise(window);
}

void MenuHistory::GoToScreen(WindowType window) {
    if (window == currentWindow) return;
    history.push_back(currentWindow);
    Show(window);
}

void MenuHistory::Back() {
    if (history.empty()) return;
    const WindowType last = history.back();
    history.pop_back();
    Show(last);
}

void MenuHistory::Show(WindowType window) {
    const Ref<MainMenuWindowsInfo> info = MainMenuManager::I->info;
    if (const Ref<SceneObject> old = info->GetWindow(currentWindow)) old->SetActive(false);
    if (const Ref<SceneObject> next = info->GetWindow(window)) next->SetActive(true);
    SwitchWindow(window);
}

void MenuHistory::SetCameraAtTable() {
    if (const Ref<MainMenuCameraBehavior> camera = MainMenuManager::I->mainCamera) camera->StartMoveToTable();
}

void MenuHistory::InitMainMenu(bool showMainMenu, bool hideLoading) {
    const bool isSignedIn = !SocialWrapperBase::GetToken().empty();
    history.clear();
    if (showMainMenu) Show(isSignedIn ? WindowType::MainMenuScroll : WindowType::LoginScreen);
    if (hideLoading && BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
}

void MenuHistory::SetupRegistraionFlow() {
    AuthData::I = {};
    AuthData::I.flow = "b";
}

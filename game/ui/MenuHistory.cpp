#include "game/ui/MenuHistory.h"

#include "game/menu/MainMenuCameraBehavior.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/social/AuthData.h"
#include "game/social/SocialWrapperBase.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"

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
    Stop(switching);
    switching = Start(Change(info->GetWindow(currentWindow), info->GetWindow(window)));
    SwitchWindow(window);
}

// No other can be opened before the new screen has been seen.
Routine MenuHistory::Change(Ref<SceneObject> old, Ref<SceneObject> next) {
    if (old) old->SetActive(false);
    if (next) next->SetActive(true);
    co_await NextFrame();
}

void MenuHistory::SetCameraAtTable() {
    if (const Ref<MainMenuCameraBehavior> camera = MainMenuManager::I->mainCamera) camera->StartMoveToTable();
}

void MenuHistory::InitMainMenu(bool showMainMenu, bool hideLoading) {
    const bool isSignedIn = !SocialWrapperBase::GetToken().empty();
    history.clear();
    if (showMainMenu) {
        Show(isSignedIn ? WindowType::MainMenuScroll : WindowType::LoginScreen);
    } else if (BigLoadingBehaviour::Instance) {
        BigLoadingBehaviour::Instance->HideLoading();
    }
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    if (hideLoading && dialogs) dialogs->HideLoading();
}

void MenuHistory::SetupRegistraionFlow() {
    AuthData::I = {};
    AuthData::I.flow = "b";
}

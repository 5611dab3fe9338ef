/*
 * Forwards requests about the menu to the current screen switcher, which is looked up anew for
 * each call. While there is no menu, commands are dropped and questions get an empty or negative
 * answer, so callers need not check first. What is kept here is the list of offline screens, the
 * login screen and the current settings tab. On creation it also waits for the room loader and
 * gives it the menu's scene.
 */
#include "game/menu/MenuHistory.h"

#include "game/basics/LogProvider.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/scenery/RoomLoader.h"
#include "game/social/registration/RegistrationScreenContainer.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/texts/LocalizedUIText.h"

#include <algorithm>

namespace {

const EngineLog& logger = LogProvider::GetLogger("MenuHistory");

}

void MenuHistory::Fields(FieldList& f) {
    f("OfflineWindow", OfflineWindow);
    f("loginScreen", loginScreen);
}

void MenuHistory::Created() {
    SocialWrapperBase::OnAuth.Add(this, &MenuHistory::TakeSignIn);
    Start(ShowMenuToRooms());
}

// A room takes the place of what lies behind the menu.
Routine MenuHistory::ShowMenuToRooms() {
    // Either of the two may come up later than this component, so the routine waits until both
    // exist.
    co_await Until([] { return RoomLoader::I && MainMenuManager::I; });
    if (const Ref<Switcher> switcher = ScreenSwitcher()) {
        RoomLoader::I->MainMenuScene = switcher->MainMenuScene();
        RoomLoader::I->Clear(); // it still knows the room of the last match
    }
}

// The news is not stored: if there is no switcher at this moment, it is lost.
void MenuHistory::TakeSignIn(bool isSignedIn) {
    logger.Info("OnAuth {}", isSignedIn ? "True" : "False");
    Tell(&Switcher::SocialWrapperBase_OnAuth, isSignedIn);
}

// --- Where the player is

Ref<MenuHistory::Switcher> MenuHistory::ScreenSwitcher() const {
    return MainMenuManager::I ? MainMenuManager::I->abTestContainer->ScreenSwitcher() : nullptr;
}

Ref<SceneObject> MenuHistory::CurrentScreen() const {
    const Ref<Switcher> switcher = ScreenSwitcher();
    return switcher ? switcher->currentScreen : nullptr;
}

void MenuHistory::SetCurrentScreen(Ref<SceneObject> screen) {
    if (const Ref<Switcher> switcher = ScreenSwitcher()) switcher->currentScreen = screen;
}

// Without a switcher this is false, and so is CanGoToScene. A false here therefore does not mean
// that a switch would succeed.
bool MenuHistory::CanNotSwitchWindow() const {
    const Ref<Switcher> switcher = ScreenSwitcher();
    return switcher && switcher->CanNotSwitchWindow();
}

// Compares the object itself with the listed ones. A null window is never an offline one, so
// AtOfflineWindow is false while no screen is known.
bool MenuHistory::AccessOffline(Ref<SceneObject> window) const {
    return window && std::ranges::find(OfflineWindow, window) != OfflineWindow.end();
}

// --- Where he goes

Ref<SceneObject> MenuHistory::MainMenu() const {
    const Ref<Switcher> switcher = ScreenSwitcher();
    return switcher ? switcher->MainMenu() : nullptr;
}

Ref<SceneObject> MenuHistory::LeaderboardsScreen() const {
    const Ref<Switcher> switcher = ScreenSwitcher();
    return switcher ? switcher->LeaderboardsScreen() : nullptr;
}

Ref<SceneObject> MenuHistory::OtherInfoBlock() const {
    return ScreenSwitcher() ? MainMenuManager::I->abTestContainer->otherInfoBlockA : nullptr;
}

void MenuHistory::GoToScreen(Ref<SceneObject> targetObject, bool saveInHistory) {
    // The logged word tells whether the target is missing: True stands for null.
    logger.Info("GoToScreen {}", targetObject ? "False" : "True");
    Tell(&Switcher::GoToScreen, targetObject, saveInHistory);
}

bool MenuHistory::CanGoToScene() const {
    const Ref<Switcher> switcher = ScreenSwitcher();
    return switcher && switcher->CanGoToScene();
}

std::string MenuHistory::UploadedSceneName() const {
    const Ref<Switcher> switcher = ScreenSwitcher();
    return switcher ? switcher->UploadedSceneName : "";
}

void MenuHistory::SetUploadedSceneName(const std::string& scene) {
    if (const Ref<Switcher> switcher = ScreenSwitcher()) switcher->UploadedSceneName = scene;
}

// hideLoading matters only when showMainMenu is false; the other path does not read it. There the
// big loading screen is hidden before the switcher goes on with AfterProfile.
void MenuHistory::InitMainMenu(bool showMainMenu, bool hideLoading) {
    if (showMainMenu) {
        Tell(&Switcher::UpdateState);
    } else {
        if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
        Tell(&Switcher::AfterProfile, false, hideLoading);
    }
}

void MenuHistory::SetupRegistraionFlow() {
    if (loginScreen) loginScreen->SetupRegistrationFlow();
}

// --- The settings

void MenuHistory::SetCurrentSettingsTab(const SettingsTabData& tabData) {
    SetTitleText(tabData.type);
    currentSettingsTab = tabData;
}

// Faq has a title of its own, and the other tabs share the general one. If the title or its text
// is missing, the heading stays as it is, yet SetCurrentSettingsTab still remembers the tab. The
// manager itself is not checked, so this may be called only while the menu exists.
void MenuHistory::SetTitleText(SettingsTabType tabType) {
    const Ref<SceneObject> title = MainMenuManager::I->settingsTitle;
    const Ref<LocalizedUIText> text = title ? title->Get<LocalizedUIText>() : nullptr;
    if (!text) return;
    text->ReinitializeLocalization(tabType == SettingsTabType::Faq ? "menu_settings_label_faq"
                                                                   : "menu_settings_label_settings");
}

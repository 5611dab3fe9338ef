#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/WindowTypeUtility.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/SettingsTabData.h"

#include <functional>
#include <optional>
#include <vector>

class RegistrationScreenContainer;

// Whoever wants to lead the player through the menu asks here. How that is done is the screen switcher's;
// here is the way that he took, and which screens need no server.
class MenuHistory : public Component {
public:
    using Switcher = ScreenSwitcherMainMenu;

    // The screens on the way back, the last one behind.
    std::vector<Ref<SceneObject>> history;
    bool IsAnimationPlaying = false; // a page of the store turns

    // --- Where the player is

    static WindowType CurrentWindow() { return Switcher::CurrentWindow(); }
    static bool IsInMainMenuScroll() { return CurrentWindow() == WindowType::MainMenuScroll; }
    static bool IsInRoomScroll() { return WindowTypeUtility::IsRoomScrollWindow(CurrentWindow()); }
    static bool IsInMiniGameScene() { return WindowTypeUtility::IsMiniGameWindow(CurrentWindow()); }
    // Also from places without a menu.
    static void SwitchWindow(Ref<IWindow> window) { Switcher::SwitchWindow(window); }
    static void SwitchWindow(WindowType type) { Switcher::SwitchWindow(type); }

    Ref<SceneObject> CurrentScreen() const;
    void SetCurrentScreen(Ref<SceneObject> screen);
    bool CanNotSwitchWindow() const;
    bool SwitchingWindow() const { return IsAnimationPlaying; }
    // Whether a screen shows that needs no server.
    bool AtOfflineWindow() const { return AccessOffline(CurrentScreen()); }
    bool AccessOffline(Ref<SceneObject> window) const;

    // --- Where he goes. Without a switcher he stays.

    // Re-activated if it was switched off. None while there is no menu.
    Ref<Switcher> ScreenSwitcher() const;
    Ref<SceneObject> MainMenu() const;
    Ref<SceneObject> LeaderboardsScreen() const;
    Ref<SceneObject> OtherInfoBlock() const;

    void GoToScreen(Ref<SceneObject> targetObject, bool saveInHistory = true);
    void GoToMainMenu(bool updateProfile) { Tell(&Switcher::GoToMainMenu, updateProfile); }
    void Back() { Tell(&Switcher::Back); }
    void FinishSwitchHide() { Tell(&Switcher::FinishSwitchHide); }
    void SetCameraAtTable() { Tell(&Switcher::SetCameraAtTable); }

    // A scene that is laid over the menu.
    bool CanGoToScene() const;
    void GoToScene(std::string_view scene) { Tell(&Switcher::GoToScene, scene); }
    std::string UploadedSceneName() const;
    void SetUploadedSceneName(const std::string& scene);

    // Shows the registration, or the menu once the player has signed in; or leaves it to the caller what
    // shows.
    void InitMainMenu(bool showMainMenu = true, bool hideLoading = true);
    void SetupRegistraionFlow();

    // --- The settings

    const std::optional<SettingsTabData>& CurrentSettingsTab() const { return currentSettingsTab; }
    void SetCurrentSettingsTab(const SettingsTabData& tabData);
    void NullCurrentTab() { currentSettingsTab.reset(); }
    void SettingsTabPress(SettingsTabType type) { Tell(&Switcher::SettingsTabPress, type); }
    void SetTitleText(SettingsTabType tabType);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    template<class Operation, class... Args>
    void Tell(Operation operation, Args... args) {
        if (const Ref<Switcher> switcher = ScreenSwitcher()) std::invoke(operation, *switcher, args...);
    }
    void TakeSignIn(bool isSignedIn);
    Routine ShowMenuToRooms();

    std::vector<Ref<SceneObject>> OfflineWindow;
    Ref<RegistrationScreenContainer> loginScreen;
    std::optional<SettingsTabData> currentSettingsTab;
};

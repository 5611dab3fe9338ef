#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/menu/SettingsTabData.h"
#include "game/ui/windows/WindowType.h"

#include <string>
#include <string_view>

class IWindow;

// Leads players from one screen of the main menu to another. The way that they took is in MenuHistory, which
// all else asks to go somewhere.
class ScreenSwitcherMainMenu : public Component {
public:
    static inline Event<WindowType> OnScreenSwitched;

    // What the player sees. It can also be told from places without a menu, such as the table.
    static WindowType CurrentWindow() { return currentWindow; }
    static void SwitchWindow(WindowType window);
    static void SwitchWindow(Ref<IWindow> window);

    Ref<SceneObject> currentScreen;
    std::string UploadedSceneName; // of a scene that lies over the menu

    // While one screen makes way for another.
    bool CanNotSwitchWindow() const { return static_cast<bool>(switching); }
    void GoToScreen(Ref<SceneObject> target, bool saveInHistory = true);
    void GoToMainMenu(bool updateProfile);
    void Back();
    void FinishSwitchHide();
    Ref<SceneObject> MainMenu() const;
    Ref<SceneObject> LeaderboardsScreen() const;
    Ref<SceneObject> MainMenuScene() const { return mainMenuScene; }

    bool CanGoToScene() const { return !CanNotSwitchWindow() && UploadedSceneName.empty(); }
    void GoToScene(std::string_view scene);

    void SetCameraAtTable();
    void SettingsTabPress(SettingsTabType type);

    // Shows the registration, or the menu once the player has signed in. If the server then tells of a match
    // that still runs, he returns to it.
    void UpdateState();
    void AfterProfile(bool showMainMenu, bool hideLoading);
    void SocialWrapperBase_OnAuth(bool value);

    void Fields(FieldList& f) override { f("mainMenuScene", mainMenuScene); }

private:
    void Show(Ref<SceneObject> screen);
    Routine Change(Ref<SceneObject> old, Ref<SceneObject> next);
    Routine EnterWithProfile();
    bool ReturnToMatch();

    static inline WindowType currentWindow = WindowType::None;

    Ref<SceneObject> mainMenuScene; // what lies behind the screens
    Handle switching;
};

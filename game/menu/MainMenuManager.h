#pragma once
#include "engine/input/Keys.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Camera;
class Canvas;
class MainLogoContainer;
class MainMenuCameraBehavior;
class MainMenuWindowsInfo;
class MenuHistory;
class ScreenSwitcherMainMenu;

// The parts of the menu that others ask for: the counters to which won currencies fly, and some screens.
class ABTestFlowObjectsContainerMainMenuScene : public Component {
public:
    // On again if it was switched off.
    Ref<ScreenSwitcherMainMenu> ScreenSwitcher() const;

    Ref<SceneObject> otherInfoBlockA;
    Ref<SceneObject> settingsWindowA;
    Ref<SceneObject> chipsIconA;
    Ref<SceneObject> goldBonesIconA;
    Ref<SceneObject> tokensIconA;

    void Fields(FieldList& f) override;

private:
    Ref<ScreenSwitcherMainMenu> screenSwitcher;
};

// Where all else finds the parts of the main menu. There is none while another scene shows.
class MainMenuManager : public Component {
public:
    static inline Ref<MainMenuManager> I;
    static inline Event<> OnSpinwheelClose;

    Ref<MenuHistory> menuHistory;
    Ref<MainMenuCameraBehavior> mainCamera;
    Ref<MainMenuWindowsInfo> info;
    Ref<Canvas> canvas;
    Ref<Camera> uiCamera;
    Ref<ABTestFlowObjectsContainerMainMenuScene> abTestContainer;
    Ref<SceneObject> settingsTitle;
    Ref<MainLogoContainer> mainLogoContainer; // until it has made way for the menu

    // Before the player is led elsewhere: whether he has begun a mini-game. Then he is asked, and the callback
    // runs once he has given it up.
    bool AskToLeaveMiniGame(const Callback<>& leave);

    void HideLogo();
    Routine PlayLogoAnimation();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void PressKey(Keys::Key key);

    Ref<SceneObject> logo;
};

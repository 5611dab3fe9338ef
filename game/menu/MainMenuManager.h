#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

class Camera;
class Canvas;
class MainMenuCameraBehavior;
class MainMenuWindowsInfo;
class MenuHistory;

// The counters in the menu's header, to which won currencies fly.
class ABTestFlowObjectsContainerMainMenuScene : public Component {
public:
    Ref<SceneObject> chipsIconA;
    Ref<SceneObject> goldBonesIconA;
    Ref<SceneObject> tokensIconA;

    void Fields(FieldList& f) override;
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

    void HideLogo();
    Routine PlayLogoAnimation();

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<SceneObject> logo;
};

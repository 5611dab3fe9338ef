#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/windows/IWindow.h"

#include <vector>

class Button;
class IDataService;
class ILoadingCoverService;
class NetworkService;
class WindowService;

// A screen of the main menu that fills all of it: the store, the settings, a game of luck. The switcher shows
// it and waits until it is shown, so one that moves in calls ShowWindow of this class at the end of its way.
class FullscreenWindowBehavior : public Component, public IWindow {
public:
    Event<> OnShowWindow;
    Event<> OnHideWindow;

    bool IsShown = false;

    virtual void ShowWindow();
    virtual void HideWindow();
    // Within the window, if there is somewhere to go back to.
    virtual bool StepBack() { return false; }

    void Fields(FieldList& f) override;

protected:
    void Created() override { Construct(); }
    void Construct();

    Ref<SceneObject> titleBlock;
    std::vector<Ref<SceneObject>> additionalButtons;
    Ref<SceneObject> mainPage;
    Ref<Button> crossButton;
    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<WindowService> windowService;
    Ref<ILoadingCoverService> loadingCoverService;
};

#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/ui/WindowType.h"

#include <vector>

// The way that a player took through the screens of the menu.
class MenuHistory : public Component {
public:
    static inline Event<WindowType> OnScreenSwitched;

    // While one screen makes way for another.
    bool CanNotSwitchWindow() const { return static_cast<bool>(switching); }
    // Whether a screen shows that needs no server.
    bool AtOfflineWindow() const;
    static WindowType CurrentWindow() { return currentWindow; }

    static void SwitchWindow(WindowType window);
    void GoToScreen(WindowType window);
    void Back();
    void SetCameraAtTable();

    // Shows the registration, or the menu once the player has signed in. If the server then tells of a match
    // that still runs, he returns to it.
    void InitMainMenu(bool showMainMenu = true, bool hideLoading = true);
    void SetupRegistraionFlow();

private:
    Routine EnterWithProfile();
    bool ReturnToMatch();
    void Show(WindowType window);
    Routine Change(Ref<SceneObject> old, Ref<SceneObject> next);

    static inline WindowType currentWindow = WindowType::None;

    std::vector<WindowType> history;
    Handle switching;
};

#pragma once
#include "engine/input/Keys.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/data/WindowType.h"
#include "game/ui/sound/MusicType.h"

class ABTestFlowObjectsContainerMainMenuScene;
class Camera;
class Canvas;
class MainLogoContainer;
class MainMenuCameraBehavior;
class MainMenuWindowsInfo;
class MenuHistory;
class StoreCurrencyImages;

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
    Ref<StoreCurrencyImages> storeCurrencyImages;

    // Before the player is led elsewhere: whether he has begun a mini-game. Then he is asked, and the
    // callback runs once he has given it up.
    bool AskToLeaveMiniGame(const Callback<>& leave);

    void HideLogo();
    Routine PlayLogoAnimation();

    // That of the café. Rooms that are looked at have their own.
    void PlayMenuMusic() const;

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void PressKey(Keys::Key key);
    void GoBack();
    void TakeScreen(WindowType screen) const;

    Ref<SceneObject> logo;
    MusicType musicAtStart = MusicType::ZozudoRuvizi;
};

#pragma once
#include "engine/input/TapBarrier.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/data/Situation.h"
#include "game/data/WindowType.h"
#include "game/menu/SettingsTabData.h"

#include <string>
#include <string_view>
#include <vector>

class BottomButton;
class IWindow;
struct RoomPromotionInfo;

// Where the camera of the menu looks.
enum class MainMenuCameraPosition : std::uint8_t { AwayFromTable, AtTable, SceneView };

// Leads players from one screen of the main menu to another: the old one's blocks go one after the other, and
// the new one's come. The way that he took is in MenuHistory, which all else asks to go somewhere.
class ScreenSwitcherMainMenu : public Component, public ITapBarrier {
public:
    static inline Event<WindowType>& OnScreenSwitched = Situation::OnScreenSwitched;

    // What the player sees. It can also be told from places without a menu, such as the table.
    static WindowType CurrentWindow() { return Situation::CurrentWindow(); }
    static WindowType PreviousWindow() { return Situation::PreviousWindow(); }
    static void SwitchWindow(WindowType window) { Situation::SwitchWindow(window); }
    static void SwitchWindow(Ref<IWindow> window);

    Ref<SceneObject> currentScreen;
    std::string UploadedSceneName; // of a scene that lies over the menu

    // --- From screen to screen. While one makes way for another, no third one is opened.

    bool CanNotSwitchWindow() const;
    // The menu's buttons wait until the change is over.
    bool IsInWayOf(const SceneObject& tapped) const override;
    void GoToScreen(Ref<SceneObject> target, bool saveInHistory = true);
    void Back(); // from the first one: out of the game
    void FinishSwitchHide();
    Ref<SceneObject> MainMenu() const;
    Ref<SceneObject> LeaderboardsScreen() const;
    Ref<SceneObject> MainMenuScene() const { return mainMenuScene; }

    bool CanGoToScene() const { return !CanNotSwitchWindow() && !loadingScene; }
    void GoToScene(std::string_view scene);

    void SetCameraAtTable();
    void SettingsTabPress(SettingsTabType type);

    // --- Into the menu

    // Shows the registration, or the menu once the player has signed in. If the server then tells of a match
    // that still runs, he returns to it.
    void UpdateState();
    void GoToMainMenu(bool updateProfile);
    void AfterProfile(bool showMainMenu, bool hideLoading);
    void FollowCall(); // back to a table, if his profile still knows of one
    void SocialWrapperBase_OnAuth(bool value);
    // Gives him the chips that players begin with who has left his first match, or was stopped in it.
    void OnTutorialSkippedHandler();

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    void OpenScreen(Ref<SceneObject> target, bool saveInHistory);
    bool ReturnFromStore();
    void SwitchButtons(const SceneObject& target);
    void SwitchScreens(Ref<SceneObject> target);
    void HideScreen(Ref<SceneObject> screen);
    Routine HideBlocks(Ref<SceneObject> screen);
    Routine HideWindow(Ref<SceneObject> screen);
    Routine ShowBlocks(Ref<SceneObject> target, float delay);
    Routine ShowWindow(Ref<SceneObject> target, float delay);
    Routine LoadOverMenu(std::string scene);
    void LeaveRooms();
    void BlockButtons();
    void ReleaseButtons();

    Routine EnterWithProfile();
    Routine ReturnWithProfile();
    void ShowStartWheel();
    void ShowTodayAndOffers();
    Routine ShowToday(Callback<> next);
    void ShowStartOffers();
    void ShowNewRooms(); // that a message has told of
    void ShowPromotedRoom();
    Routine TellOfPromotedRoom();
    void OnPromoteRoomHandler(const RoomPromotionInfo&);
    bool IsOpen() const;
    void Enter();
    bool ReturnToMatch();

    std::vector<Ref<BottomButton>> bottomButtons; // in the order in which screens tell their roles
    Ref<SceneObject> mainMenuScene;               // what lies behind the screens
    Ref<SceneObject> leavingScreen;
    MainMenuCameraPosition currentPosition = MainMenuCameraPosition::SceneView;
    Handle showRoutine;
    Handle hideRoutine;
    Handle loadingScene;
};

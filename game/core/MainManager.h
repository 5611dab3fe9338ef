#pragma once
#include "engine/scene/Component.h"
#include "game/core/GameState.h"

#include <functional>

class GameStateMachine;

// The application's hub.
class MainManager : public Component {
public:
    static inline Ref<MainManager> I;
    static inline Ref<GameStateMachine> gStateMachine;

    bool oldVersion = false; // the server no longer talks to this version
    bool someDialogWasShownWhileLoadingMainMenu = false;

    GameState State() const { return state; }
    static GameState PresentState() { return I ? I->state : GameState::None; }
    void SetState(GameState newState) { state = newState; }
    bool LostConnectionMain() const { return lostConnectionMain; }
    void SetLostConnectionMain(bool isLost) { lostConnectionMain = isLost; }
    bool LostConnectionGame() const { return lostConnectionGame; }
    void SetLostConnectionGame(bool isLost) { lostConnectionGame = isLost; }

    // The start scene again, with a new hub.
    void Restart();
    // The player is signed out, and starts anew.
    void DeleteProgress();
    void OnOldVersion() { oldVersion = true; }
    void LoadMainMenuWithPayload(const std::function<void()>& action);

    // Ends the hub with all that it does, and loads nothing.
    void Dispose();
    void SetFirstLoading(bool isFirst);
    void FireOnPostLoadMainMenu();
    void LoadProfileOffline();
    void HideNoAdsBanner(bool useAnimation);
    void TryToShowNewRingDialogWhileLoadingMainMenu();

private:
    GameState state = GameState::None;
    bool lostConnectionMain = true;
    bool lostConnectionGame = true;
};

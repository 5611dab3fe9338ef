#pragma once
#include "engine/scene/Component.h"
#include "game/core/GameState.h"

class GameStateMachine;

// The application's hub.
class MainManager : public Component {
public:
    static inline Ref<MainManager> I;
    static inline Ref<GameStateMachine> gStateMachine;

    bool oldVersion = false; // the server no longer talks to this version
    bool someDialogWasShownWhileLoadingMainMenu = false;

    GameState State() const { return state; }
    void SetState(GameState newState) { state = newState; }
    bool LostConnectionMain() const { return lostConnectionMain; }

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
};

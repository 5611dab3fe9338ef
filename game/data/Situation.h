#pragma once
#include "engine/scene/Event.h"
#include "game/data/GameState.h"
#include "game/data/WindowType.h"

// What the player is at, which screen he sees, and whether the servers can be reached. It outlives a restart
// with all who listen: whoever stays as well adds himself only once.
class Situation {
public:
    static inline Event<GameState> OnStateChanged; // also when it is set to what it was

    static GameState PresentState() { return state; }
    static void SetState(GameState newState);
    // From the first deal of a match to its results.
    static bool IsInGame() { return state == GameState::Game || state == GameState::WaitRound; }
    // Whether there is a table, or the player is about to go to one or to leave it.
    static bool IsGameState();
    // Whether there is a table that the player is not about to leave, or one is being loaded.
    static bool HasTable();

    static inline Event<WindowType> OnScreenSwitched;

    static WindowType CurrentWindow() { return currentWindow; }
    static WindowType PreviousWindow() { return previousWindow; }
    static void SwitchWindow(WindowType window);

    // Raised at once in the menu. Elsewhere it comes three seconds later, unless all is well again by then.
    static inline Event<> OnLostConnectionMain;
    static inline Event<> OnLostConnectionGame;
    static inline Event<> OnRecoverConnection; // either of them

    static bool LostConnectionMain() { return lostConnectionMain; }
    static bool LostConnectionGame() { return lostConnectionGame; }

protected: // MainManager hears of the connections, and decides when a loss is told
    static inline GameState state = GameState::None;
    static inline bool lostConnectionMain = false;
    static inline bool lostConnectionGame = false;

private:
    static inline WindowType currentWindow = WindowType::None;
    static inline WindowType previousWindow = WindowType::None;
};

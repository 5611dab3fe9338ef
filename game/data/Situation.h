#pragma once
#include "game/data/GameState.h"

// What the player is at, and whether the servers can be reached: for all to read, and for MainManager to
// change.
class Situation {
public:
    static GameState PresentState() { return state; }
    // Whether there is a table, or the player is about to go to one or to leave it.
    static bool IsGameState();
    // Whether there is a table that the player is not about to leave, or one is being loaded.
    static bool HasTable();

    static bool LostConnectionMain() { return lostConnectionMain; }
    static bool LostConnectionGame() { return lostConnectionGame; }

protected:
    static inline GameState state = GameState::None;
    static inline bool lostConnectionMain = false;
    static inline bool lostConnectionGame = false;
};

#pragma once

// The fixed numbers of a match.
struct GameplayConstants {
    // Tiles dealt to each hand, and to each of four.
    int PlayerBones = 7;
    int NewGamesFourPlayerBones = 5;

    // Seconds that a move takes to be shown: any move, what a score adds, and what the end of a round adds.
    int TimerTurnDefault = 2;
    int TimerTurnAdditional = 1;
    int LastTurnAnimationWaiting = 9;
};

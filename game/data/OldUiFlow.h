#pragma once
#include <string>

// What the main menu still has to show. Lasts until the game ends.
struct OldUiFlow {
    bool ShowStartPopups = true;
    bool ShowRingDialog = false;
    std::string WonRingId;
    bool WasMainSignBoardAnimated = false;

    void EnableShowStartPopups() { ShowStartPopups = true; }
    void DisableShowStartPopups() { ShowStartPopups = false; }
    void EnableRingDialogShow() { ShowRingDialog = true; }
    void DisableRingDialogShow() { ShowRingDialog = false; }

    // " I" from level 110 on, and so on to " X": levels above a hundred have the names of those below.
    static std::string LevelNamePostfix(int currentLevel);
};

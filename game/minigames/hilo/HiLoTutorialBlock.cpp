/*
 * Switches the tutorial's object together with the base block, and ignores a repeated show.
 */
#include "game/minigames/hilo/HiLoTutorialBlock.h"

void HiLoTutorialBlock::ShowTutorial() {
    if (IsShown()) return;
    TutorialBlock::ShowTutorial();
    tutorial->SetActive(true);
}

void HiLoTutorialBlock::HideTutorial() {
    TutorialBlock::HideTutorial();
    tutorial->SetActive(false);
}

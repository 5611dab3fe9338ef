/*
 * Shows and hides the tutorial's object and its button together, around what TutorialBlock does.
 * Showing it while it is shown changes nothing.
 */
#include "game/minigames/scratch/ScratcherTutorialBlock.h"

void ScratcherTutorialBlock::Fields(FieldList& f) {
    TutorialBlock::Fields(f);
    f("button", button);
}

void ScratcherTutorialBlock::ShowTutorial() {
    if (IsShown()) return;
    TutorialBlock::ShowTutorial();
    SetSeen(true);
}

void ScratcherTutorialBlock::HideTutorial() {
    TutorialBlock::HideTutorial();
    SetSeen(false);
}

void ScratcherTutorialBlock::SetSeen(bool isSeen) {
    tutorial->SetActive(isSeen);
    button->SetActive(isSeen);
}

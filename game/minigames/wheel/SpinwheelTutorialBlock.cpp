/*
 * Shows and hides the tutorial's object and its shadow together, each time after the base class
 * has done its own part.
 */
#include "game/minigames/wheel/SpinwheelTutorialBlock.h"

void SpinwheelTutorialBlock::Fields(FieldList& f) {
    TutorialBlock::Fields(f);
    f("shadow", shadow);
}

void SpinwheelTutorialBlock::ShowTutorial() {
    TutorialBlock::ShowTutorial();
    tutorial->SetActive(true);
    shadow->SetActive(true);
}

void SpinwheelTutorialBlock::HideTutorial() {
    TutorialBlock::HideTutorial();
    tutorial->SetActive(false);
    shadow->SetActive(false);
}

#pragma once
#include "game/tutorial/TutorialBlock.h"

// A hand that turns the big wheel until the player does.
class SpinwheelTutorialBlock : public TutorialBlock {
public:
    SpinwheelTutorialBlock() : TutorialBlock(TutorialType::SpinwheelHowToPlay) {}

    void ShowTutorial() override;
    void HideTutorial() override;

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> shadow; // comes and goes with it
};

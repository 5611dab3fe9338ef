#pragma once
#include "game/tutorial/TutorialBlock.h"

// Tells who has the scratch card for the first time how it is played.
class ScratcherTutorialBlock : public TutorialBlock {
public:
    ScratcherTutorialBlock() : TutorialBlock(TutorialType::ScratcherHowToPlay) {}

    void ShowTutorial() override;
    void HideTutorial() override;

    void Fields(FieldList& f) override;

private:
    void SetSeen(bool isSeen);

    Ref<SceneObject> button; // to go on
};

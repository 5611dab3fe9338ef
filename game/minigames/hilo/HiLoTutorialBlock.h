#pragma once
#include "game/tutorial/TutorialBlock.h"

// Tells how Higher or Lower is played, before each game.
class HiLoTutorialBlock : public TutorialBlock {
public:
    HiLoTutorialBlock() : TutorialBlock(TutorialType::HiloHowToPlay) {}

    void ShowTutorial() override;
    void HideTutorial() override;
};

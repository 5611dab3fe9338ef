/*
 * Names the steps that Tutorial collects as the player sees them.
 */
#pragma once
#include <cstdint>

// What a player is shown once.
enum class TutorialType : std::uint8_t {
    SpinwheelHowToPlay,
    DominoTutorial,
    FirstEnterGameWithBot,
    FirstEnterGameRealOpponent,
    FirstEnterMainMenu,
    FirstEnterMainMenuAndGetRewardedChips,
    FirstEnterAndGetRewardedChips,
    // The steps above run from 0 to 6. The underlying type ends at 255.
    ScratcherHowToPlay = 100,
    HiloHowToPlay = 200
};

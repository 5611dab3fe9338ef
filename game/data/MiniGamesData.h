#pragma once
#include "game/data/IData.h"

#include <cstdint>

enum class MiniGameType : std::uint8_t { HiLo, Spinwheel, Scratcher, PremiumSpin, None };

// From where the wheel was opened.
enum class SpinWheelFromClicked : std::uint8_t { None, MainMenu, SpinIcon, MiniGame };

// The mini-game that the player has begun.
class MiniGamesData : public IData {
public:
    MiniGameType MiniGameInProgressType = MiniGameType::None;
    ::SpinWheelFromClicked SpinWheelFromClicked = ::SpinWheelFromClicked::MainMenu;
    bool SpinWheelFromNewButton = false;

    bool MiniGameInProgress() const { return MiniGameInProgressType != MiniGameType::None; }
    void SetMiniGameInProgress(MiniGameType value) { MiniGameInProgressType = value; }
    void StopMiniGamesProgress() { MiniGameInProgressType = MiniGameType::None; }

    void Reset() override {}
};

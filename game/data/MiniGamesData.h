#pragma once
#include "engine/scene/Event.h"
#include "game/data/IData.h"

#include <cstdint>

enum class MiniGameType : std::uint8_t { HiLo, Spinwheel, Scratcher, PremiumSpin, None };

// From where the wheel was opened.
enum class SpinWheelFromClicked : std::uint8_t { None, MainMenu, SpinIcon, MiniGame };

// The mini-game that the player has begun.
class MiniGamesData : public IData {
public:
    Event<> OnGivenUp; // he has said that he leaves it

    MiniGameType MiniGameInProgressType = MiniGameType::None;
    ::SpinWheelFromClicked SpinWheelFromClicked = ::SpinWheelFromClicked::MainMenu;
    bool SpinWheelFromNewButton = false;

    bool MiniGameInProgress() const { return MiniGameInProgressType != MiniGameType::None; }
    void SetMiniGameInProgress(MiniGameType value) { MiniGameInProgressType = value; }
    void StopMiniGamesProgress() { MiniGameInProgressType = MiniGameType::None; }
    void GiveUpMiniGame() {
        StopMiniGamesProgress();
        OnGivenUp.Raise();
    }

    void Reset() override {}
};

#pragma once
#include <cstdint>

// What a button of the menu's bottom bar does on the present screen.
enum class BottomButtonState : std::uint8_t {
    Settings,
    Shop,
    FreeChips,
    Back,
    None,
    Reconnect,
    Update,
    Leaderboard,
    OfferBanner,
    RingsScreen
};

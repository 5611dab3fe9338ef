#pragma once
#include <cstdint>

// Why the server is asked to give a player something.
enum class CurrencyFlowPlace : std::uint8_t {
    Ad,
    Spinwheel,
    HiLo,
    Scratcher,
    OnlineGame,
    OfflineGame,
    Debug,
    Tutorial,
    PremiumSpin,
    DeepLinkBonus,
    None,
    ApologizesPushNotifications,
    Store,
    NewLevel,
    BeforeMatchmakingSpinwheel,
    FreeChipsRouletteView,
    MatchResultRefund
};

#pragma once
#include <cstdint>

// The room themes whose rings can be won.
enum class RingType : std::uint8_t {
    ZozudoRuvizi,
    RockNRoll,
    SportsBar,
    NightClub,
    Hawaii,
    PrivateJet,
    Regalis,
    TreasureCave,
    CyberArena,
    ArabianNight,
    MonteCarlo,
    PrivateLibrary,
    TheVault,
    UnderTheSea,
    Vip
};

#pragma once
#include <cstdint>

// The themes of the rooms. The table of their names is assets/config/RoomThemes.xml.
enum class SceneType : std::uint8_t {
    ZezedaRirav,
    ZozudoRuvizi,
    RockNRoll,
    SportsBar,
    NightClub,
    Hawaii,
    PrivateJet,
    Regalis,
    TreasureCave,
    CyberArena,
    PrivateLibrary,
    TheVault,
    UnderTheSea,
    VipClub,
    MonteCarloRetreat,
    ArabianNight
};

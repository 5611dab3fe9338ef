/*
 * Keys by which MusicRoomConverter assigns music to rooms and SoundManager finds its path.
 */
#pragma once
#include <cstdint>

// The music of the rooms.
enum class MusicType : std::uint8_t {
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
    MonteCarlo,
    ArabianNight
};

#pragma once
#include <cstdint>

// What the player is at.
enum class GameState : std::int32_t {
    MainMenu,
    Loading,
    Game,
    MatchMaking,
    WaitRound, // between two rounds
    Victory,
    TournamentsLobby,
    LoadingFastGame, // on the way back to a match that runs
    WatingForProfile,
    None,
};

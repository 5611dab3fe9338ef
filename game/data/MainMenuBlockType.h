#pragma once
#include <cstdint>

// The blocks of the main menu, from which games are chosen.
enum class MainMenuBlockType : std::uint8_t { None, Draw, AllFives, Block, Challenge, MiniGames, Robot };

#pragma once
#include <cstdint>

// The three games that can be played with the tiles.
enum class DominoMatchType : std::uint8_t { AllFive, Draw, Block };

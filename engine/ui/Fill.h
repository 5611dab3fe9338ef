#pragma once
#include <cstdint>

// From where something fills when only a fraction of it is seen.
enum class Fill : std::uint8_t {
    Right, // from the left edge to the right
    Left,
    Up,
    Down,
    Clockwise, // around the middle, from the top
    Counterclockwise,
};

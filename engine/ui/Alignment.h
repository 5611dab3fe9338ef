#pragma once
#include <cstdint>

// Where something lies in the room that it has. Stretched, it fills the room; a text cannot.
enum class Across : std::uint8_t { Left, Center, Right, Stretch };
enum class Upright : std::uint8_t { Top, Middle, Bottom, Stretch };

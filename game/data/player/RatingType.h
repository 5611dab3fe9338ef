#pragma once
#include <cstdint>

// The leaderboards: of all time, and of today.
enum class RatingType : std::uint8_t { World, Daily };

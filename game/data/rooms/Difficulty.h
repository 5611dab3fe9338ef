#pragma once
#include <cstdint>

// How well a bot plays.
enum class Difficulty : std::uint8_t { Easy, Medium, Guru, Simple, Master, FirstMove };

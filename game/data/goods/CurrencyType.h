#pragma once
#include <cstdint>

// What a player pays with.
enum class CurrencyType : std::uint8_t { GoldBone, DominoChips, Token, GoldBoneStore };

#pragma once
#include <cstdint>
#include <span>
#include <vector>

// Arabic and Hebrew run from the right, and the numbers and Latin words among them from the left.
namespace ReadingOrder {

// How deep a character lies in texts of either direction. On odd levels it is read from the right.
using Level = std::uint8_t;

enum class Start : std::uint8_t {
    Left,
    AsFirstLetter, // from the side on which its first letter begins
};

// Finds the level of each character, and gives Arabic letters the forms in which they join their neighbours.
// Returns the level of the whole text.
Level Read(std::vector<std::uint32_t>& text, Start start, std::vector<Level>& levels);

// The numbers of a line's characters in the order in which they stand from the left.
std::vector<std::size_t> FromLeft(std::span<const Level> levels);

}

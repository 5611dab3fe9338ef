#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <vector>

struct SDL_Surface;

// A picture in memory: rows from the top, a byte each for red, green, blue and opacity. The colours are
// multiplied by their opacity, as textures have them.
struct Bitmap {
    glm::ivec2 size{0};
    std::vector<std::uint8_t> bytes;

    Bitmap() = default;
    explicit Bitmap(glm::ivec2 size) : size(size), bytes(static_cast<std::size_t>(size.x) * size.y * 4) {}
    // What SDL has read, with plain colours. Empty if it has read nothing.
    explicit Bitmap(SDL_Surface* surface);

    // Half as large, each pixel the mean of four.
    Bitmap Half() const;

    std::uint8_t* At(int x, int y) { return &bytes[(static_cast<std::size_t>(y) * size.x + x) * 4]; }
    const std::uint8_t* At(int x, int y) const {
        return &bytes[(static_cast<std::size_t>(y) * size.x + x) * 4];
    }
};

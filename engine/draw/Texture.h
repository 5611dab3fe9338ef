#pragma once
#include "engine/draw/Bitmap.h"

#include <cstdint>
#include <glm/vec2.hpp>

// Pixels on the graphics chip. Colours are stored multiplied by their opacity, so that edges stay clean when
// they are scaled and blended; a tint is multiplied the same way before it meets them.
class Texture {
public:
    enum class Format : std::uint8_t {
        Colors, // red, green, blue, opacity
        Shades, // one value, read as each of the four: white letters
    };
    // Rows from the top, without gaps. Without pixels it is clear.
    Texture(glm::ivec2 size, Format format, const void* pixels = nullptr);
    // Kept in smaller sizes too, each half of the one before, it stays clean where it is shown much smaller.
    Texture(const Bitmap& bitmap, int smallerSizes);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    // Replaces a part, counted from the upper left.
    void Update(glm::ivec2 corner, glm::ivec2 size, const void* pixels);
    // Replaces all, in each of its sizes.
    void Update(const Bitmap& bitmap);

    glm::ivec2 Size() const { return size; }
    void Bind(int unit = 0) const;

private:
    friend class RenderTarget;

    Texture(glm::ivec2 size, Format format, int smallerSizes);
    void Write(int halvings, glm::ivec2 corner, glm::ivec2 size, const void* pixels);

    glm::ivec2 size;
    Format format;
    int smallerSizes;
    std::uint32_t id = 0;
};

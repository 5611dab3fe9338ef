#pragma once
#include "engine/draw/Bitmap.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <span>

// Pixels on the graphics chip. Colours are stored multiplied by their opacity, so that edges stay clean when
// they are scaled and blended; a tint is multiplied the same way before it meets them.
class Texture {
public:
    enum class Format : std::uint8_t {
        Colors, // red, green, blue, opacity
        Shades, // one value, read as each of the four: white letters
    };
    // Holds anything until it is updated or drawn into. Kept in smaller sizes too, each half of the one
    // before, it stays clean where it is shown much smaller.
    Texture(glm::ivec2 size, Format format, int smallerSizes = 0);
    // Rows from the top, without gaps.
    Texture(glm::ivec2 size, Format format, const void* pixels);
    Texture(const Bitmap& bitmap, int smallerSizes);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    // Replaces a part, counted from the upper left, of the size that is so many times halved.
    void Update(glm::ivec2 corner, glm::ivec2 size, const void* pixels, int halvings = 0);
    // Brings small parts where nothing was shown before. The game does not wait for them.
    struct Part {
        glm::ivec2 corner;
        glm::ivec2 size;
        const void* pixels;
    };
    void Add(std::span<const Part> parts);
    // Replaces all, in each of its sizes.
    void Update(const Bitmap& bitmap);
    // Takes over a part of a bitmap that has its size, as something is painted bit by bit. From then on only
    // the full size is shown.
    void Repaint(const Bitmap& bitmap, glm::ivec2 corner, glm::ivec2 size) const;

    glm::ivec2 Size() const { return size; }
    // Another number whenever other pixels come, and no two textures have the same. What is drawn into keeps
    // its own.
    std::uint64_t Version() const { return version; }
    void Bind(int unit = 0) const;

private:
    friend class RenderTarget;

    static std::uint64_t NextVersion();
    void NoteChange() const;

    glm::ivec2 size;
    Format format;
    int smallerSizes;
    std::uint32_t id = 0;
    mutable std::uint64_t version = NextVersion();
    mutable bool isShown = false; // something was drawn with it
};

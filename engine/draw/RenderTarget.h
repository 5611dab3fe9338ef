#pragma once
#include "engine/draw/Texture.h"

// A picture in memory that is drawn into like the screen.
class RenderTarget {
public:
    enum class Edges : std::uint8_t {
        Smooth, // with several samples a pixel
        Plain,  // for what is smooth by itself, in a fifth of the memory
    };
    explicit RenderTarget(glm::ivec2 size, Edges edges = Edges::Smooth);
    ~RenderTarget();
    RenderTarget(const RenderTarget&) = delete;
    RenderTarget& operator=(const RenderTarget&) = delete;

    glm::ivec2 Size() const { return result.Size(); }

    // What was drawn, as a texture. Its first row is the lowest one.
    const Texture& Result() const { return result; }
    // Brings what was drawn into the texture.
    void Finish() const;

private:
    friend class Device;

    void Clear();
    void MakeSmooth();

    Texture result;
    std::uint32_t colors = 0;
    std::uint32_t frame = 0; // with more samples than one, if its edges are smooth
    std::uint32_t resultFrame = 0;
};

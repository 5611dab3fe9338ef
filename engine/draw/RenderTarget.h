#pragma once
#include "engine/draw/Texture.h"

// A picture in memory that is drawn into like the screen, with depth and smooth edges.
class RenderTarget {
public:
    explicit RenderTarget(glm::ivec2 size);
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

    Texture result;
    std::uint32_t colors = 0;
    std::uint32_t depth = 0;
    std::uint32_t frame = 0;       // with samples
    std::uint32_t resultFrame = 0; // without
};

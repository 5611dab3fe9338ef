#pragma once
#include "engine/draw/Bitmap.h"
#include "engine/draw/RenderTarget.h"

#include <functional>
#include <memory>
#include <optional>

// The pixels that one or many pictures are a part of. They go to the graphics chip when they are first drawn,
// so a screen costs only what it shows.
class PictureSheet {
public:
    using Source = std::function<Bitmap()>;

    // With as many smaller sizes of it, each half of the one before.
    PictureSheet(Source source, int smallerSizes);
    // What is drawn into.
    PictureSheet(glm::ivec2 targetSize, RenderTarget::Edges edges);

    // Other pixels from now on.
    void SetSource(Source source);

    const Texture& Pixels();
    const RenderTarget* Target();

private:
    Source source; // empty once its pixels are there
    int smallerSizes = 0;
    std::unique_ptr<Texture> texture;

    std::optional<glm::ivec2> targetSize;
    RenderTarget::Edges edges = RenderTarget::Edges::Smooth;
    std::unique_ptr<RenderTarget> target;
};

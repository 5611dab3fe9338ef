/*
 * Provides a sheet's texture from one of two origins: a source that is called for a bitmap when
 * the pixels are needed, or a render target that is made when first asked for.
 */
#include "engine/draw/PictureSheet.h"

#include <utility>

PictureSheet::PictureSheet(Source source, int smallerSizes)
    : source(std::move(source)),
      smallerSizes(smallerSizes) {}

PictureSheet::PictureSheet(glm::ivec2 targetSize, RenderTarget::Edges edges)
    : targetSize(targetSize),
      edges(edges) {}

void PictureSheet::SetSource(Source newSource) {
    source = std::move(newSource);
}

const Texture& PictureSheet::Pixels() {
    if (const RenderTarget* drawnInto = Target()) return drawnInto->Result();
    if (source) {
        // The source is taken out before it is called, so each one runs once; after that the
        // texture serves until SetSource brings another.
        const Bitmap bitmap = std::exchange(source, nullptr)();
        if (texture && texture->Size() == bitmap.size) {
            texture->Update(bitmap);
        } else {
            texture = std::make_unique<Texture>(bitmap, smallerSizes);
        }
    }
    return *texture;
}

const RenderTarget* PictureSheet::Target() {
    if (targetSize && !target) target = std::make_unique<RenderTarget>(*targetSize, edges);
    return target.get();
}

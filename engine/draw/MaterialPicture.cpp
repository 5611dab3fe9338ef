/*
 * Paints a picture through a material's shader and hands out the same result until the size, the
 * picture or the material's version differs.
 */
#include "engine/draw/MaterialPicture.h"

#include "engine/draw/WorldPainter.h"

#include <glm/common.hpp>

Ref<Picture> MaterialPicture::Refresh(const Material& material, Ref<Picture> picture, glm::ivec2 size) {
    size = glm::max(size, 1);
    const bool fits = result && glm::ivec2(result->Size()) == size;
    if (fits && material.Version() == paintedVersion && picture == paintedPicture) return result.get();
    if (!fits) result = Picture::ForMaterial(material.ResourcePath(), size);
    paintedVersion = material.Version();
    paintedPicture = picture;

    // A copy, so that filling in the picture neither alters the material nor gives it a new
    // version.
    Material::Values values = material.All();
    if (!values.pictures[0]) values.pictures[0] = picture;
    static WorldPainter& painter = *new WorldPainter;
    painter.Fill(*result->Target(), material.Shader(), values);
    return result.get();
}

/*
 * Shows a picture, or a plain area if there is none, whole or in nine slices, with round corners
 * if asked. Now gathers all that decides the look, apart from the colour; IsOutdated compares it
 * with what Paint stored last. Paint stores it first, because Area and the other painting methods
 * read the picture from there.
 */
#include "engine/ui/Image.h"

#include "engine/ui/Brush.h"
#include "engine/ui/PanelStyle.h"

#include <algorithm>
#include <array>
#include <glm/common.hpp>

float Image::ContentWidth() {
    return picture ? picture->Size().x : 0;
}

// Wider than the picture, it grows in proportion.
float Image::ContentHeight(float width) {
    if (!picture) return 0;
    const glm::vec2 size = picture->Size();
    // A picture of 200 by 100 at a width of 300 becomes 150 high.
    return keepsAspect && size.x > 0 ? size.y * width / size.x : size.y;
}

Image::State Image::Now() {
    Ref<Picture> shown = overridePicture ? overridePicture : picture;
    // The material works on the picture chosen so far, and its result takes that one's place.
    if (material) {
        if (!materialPicture) materialPicture = std::make_unique<MaterialPicture>();
        shown = materialPicture->Refresh(*material, shown, Object().Size());
    }
    return {shown, keepsAspect, radius, fraction, fill};
}

bool Image::IsOutdated() {
    return Now() != painted;
}

void Image::Paint(Brush& brush) {
    painted = Now();
    brush.picture = painted.picture;
    const Rect area = Area();
    brush.Reveal(area, fill, fraction, [&] {
        if (!painted.picture) return PaintPlain(brush, area);
        if (painted.picture->Slices() != glm::vec4(0)) return PaintSlices(brush, area);
        PaintPart(brush, area, painted.picture->Part(), area);
    });
}

void Image::PaintPlain(Brush& brush, const Rect& area) const {
    if (radius == Corners()) return brush.PaintPlain(area, color);
    constexpr Color white{1, 1, 1};
    // The white panel takes on the image's colour as its tint.
    brush.PaintPanel(area, {.top = white, .bottom = white, .radius = radius}, color);
}

Rect Image::Area() const {
    const Rect all = Object().Rectangle();
    if (!keepsAspect || !painted.picture) return all;
    const glm::vec2 size = painted.picture->Size();
    // The smaller ratio wins, so all of it fits: 200 by 100 in 300 by 300 becomes 300 by 150,
    // centred.
    const glm::vec2 fitting = size * std::min(all.size.x / size.x, all.size.y / size.y);
    return {all.Center() - fitting * 0.5f, fitting};
}

// The radius applies to the shape, not to the part, so nine slices are rounded as one.
void Image::PaintPart(Brush& brush, const Rect& area, const glm::vec4& part, const Rect& shape) const {
    if (radius == Corners()) return brush.PaintPicture(area, part, color);
    brush.PaintRoundPicture(area, part, color, shape, radius);
}

// Nine parts, of which those at the corners keep their size and those along the sides their thickness.
void Image::PaintSlices(Brush& brush, const Rect& area) const {
    const glm::vec4 slices = painted.picture->Slices(), part = painted.picture->Part();
    const glm::vec2 size = painted.picture->Size();
    // The picture may be only a part of its texture, so this is one picture pixel as a share of
    // the whole texture.
    const glm::vec2 texel = glm::vec2(part.z - part.x, part.w - part.y) / size;
    // Where there is no room for both corners, they shrink.
    const glm::vec2 kept(slices.x + slices.z, slices.y + slices.w);
    // Two corners of 20 in a width of 30 shrink by 0.75 to 15 each. The lower bound avoids
    // dividing by 0 when nothing is kept.
    const glm::vec2 shrink = glm::min(area.size / glm::max(kept, 0.001f), 1.0f);

    const std::array across = {0.0f, slices.x, size.x - slices.z, size.x};
    const std::array upright = {0.0f, slices.y, size.y - slices.w, size.y};
    const std::array x = {0.0f, slices.x * shrink.x, area.size.x - slices.z * shrink.x, area.size.x};
    const std::array y = {0.0f, slices.y * shrink.y, area.size.y - slices.w * shrink.y, area.size.y};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            // Rows count from the top as in the texture, while the rectangle's y grows upwards, so
            // the next row's offset gives the lower edge.
            const Rect place{{area.min.x + x[column], area.Max().y - y[row + 1]},
                             {x[column + 1] - x[column], y[row + 1] - y[row]}};
            const glm::vec2 start(across[column], upright[row]), end(across[column + 1], upright[row + 1]);
            const glm::vec2 corner(part.x, part.y);
            PaintPart(brush, place, glm::vec4(corner + start * texel, corner + end * texel), area);
        }
    }
}

void Image::Fields(FieldList& f) {
    Graphic::Fields(f);
    f("picture", picture);
    f("overridePicture", overridePicture);
    f("material", material);
    f("keepsAspect", keepsAspect);
    f("radius", radius);
    f("fraction", fraction);
    f("fill", fill);
}

/*
 * Turns panels, pictures and texts into corners for the shaders. Begin sets the ground and brings
 * the clip planes into the object's space; each paint method then chooses a kind, fills a Shape
 * and calls Add, which cuts the rectangle by all lines and emits quads. Reveal adds lines of its
 * own for the time of one piece. Corners gather over many graphics, while the bounds and lines
 * start anew with each Begin.
 */
#include "engine/ui/Brush.h"

#include "engine/ui/GlyphSheet.h"
#include "engine/ui/PanelStyle.h"
#include "engine/ui/TextLayout.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>
#include <glm/gtc/matrix_transform.hpp>

namespace {

// Around a shape, for its soft edge.
constexpr float margin = 2;

// Of text on bare cloth or on a picture.
constexpr float shadowBelow = 2;
constexpr float shadowBlur = 6;
constexpr Color shadowColor = Color::Hex(0x0A0504, 0.8f);

// Maps 0 to 1 onto 0 to 65535, rounded; what lies outside is clamped.
std::uint16_t Part(float share) {
    return static_cast<std::uint16_t>(std::clamp(share, 0.0f, 1.0f) * 65535 + 0.5f);
}
std::int16_t SignedPart(float share) {
    // Uses 32767 on both sides, so that 0 stays exact and -1 and 1 are equally far from it.
    return static_cast<std::int16_t>(std::lrintf(std::clamp(share, -1.0f, 1.0f) * 32767));
}

// With the colours multiplied by their opacity.
std::array<std::uint8_t, 4> Pack(const Color& color) {
    const auto byte = [](float part) {
        return static_cast<std::uint8_t>(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f);
    };
    // Red with an opacity of a half becomes 128, 0, 0, 128.
    return {byte(color.r * color.a), byte(color.g * color.a), byte(color.b * color.a), byte(color.a)};
}

// Only the sign and the proportion of two results are used, so a line need not have unit length.
float Side(const glm::vec3& line, glm::vec2 point) {
    return line.x * point.x + line.y * point.y + line.z;
}

}

// A shape's corners differ only in their place; this is what they share.
struct Brush::Shape {
    FlatCorner corner{};
    glm::vec2 middle{0};
    float length = 1; // that all lengths are parts of

    Shape(const Color& tint, float opacity) {
        // The tint's opacity is kept here and not in the colour, which is packed as opaque;
        // otherwise it would count twice.
        corner.opacity = Part(opacity * tint.a);
        corner.colors[0] = Pack(tint.WithAlpha(1));
    }

    // The longest length must be above 0, and callers pass at least 1.
    void SetRound(const Rect& area, const Corners& radius, float longest) {
        const glm::vec2 half = area.size * 0.5f;
        const float roundest = std::min(half.x, half.y);
        middle = area.Center();
        length = longest;
        corner.sizes[0] = Part(half.x / length);
        corner.sizes[1] = Part(half.y / length);
        const std::array radii = {radius.topLeft, radius.topRight, radius.bottomRight, radius.bottomLeft};
        for (std::size_t i = 0; i < radii.size(); ++i) {
            // No radius exceeds half the shorter side: 30 on an area of 100 by 40 becomes 20.
            corner.radii[i] = Part(std::min(radii[i], roundest) / length);
        }
    }
};

void Brush::Begin(const Ground& newGround) {
    ground = newGround;
    picture = nullptr;
    hasLetters = false;
    // Inverted bounds, so that the first covered point sets both.
    lowest = glm::vec2(INFINITY);
    highest = glm::vec2(-INFINITY);
    lines.clear();
    for (const glm::vec4& plane : ground.clips) {
        // A plane times the matrix is the same plane in the object's space. Points there have z =
        // 0, so that part is dropped.
        const glm::vec4 line = plane * ground.toCanvas;
        lines.emplace_back(line.x, line.y, line.w);
    }
    // Lines beyond this count belong to a piece in Reveal, which cuts the list back to it.
    clipCount = lines.size();
}

void Brush::Scale(float factor) {
    ground.toCanvas = glm::scale(ground.toCanvas, glm::vec3(factor));
    // Letters are then taken from the sheet at the larger size instead of being stretched.
    ground.letterScale *= factor;
}

// --- What is painted

void Brush::PaintPanel(const Rect& area, const PanelStyle& style, const Color& tint, float fraction) {
    const float blur = style.shadowColor.a > 0 ? style.shadowBlur : 0;
    const float shadow = style.shadowColor.a > 0 ? style.edge + style.shadow : 0;
    // The shadow lies lower, so less of its blur shows above. With edge 4, shadow 6 and blur 8 the
    // panel needs 2 above and 18 below.
    const glm::vec2 above(std::max(margin, blur), std::max(margin, blur - shadow));
    const glm::vec2 below(above.x, std::max({margin, style.edge + margin, blur + shadow}));
    const Rect all{area.min - below, area.size + below + above};

    kind = Kind::Panel;
    const glm::vec2 foot = area.min - glm::vec2(0, style.edge), head = area.Max();
    // Panels are covered here without their shadow, and AddCorner leaves them out. All four
    // corners count, as the canvas matrix may turn the area.
    for (const glm::vec2 corner : {foot, head, {foot.x, head.y}, {head.x, foot.y}}) {
        Cover(glm::vec2(ground.toCanvas * glm::vec4(corner, 0, 1)));
    }
    Shape shape(tint, ground.opacity);
    // Measured by the area with its shadow, so that every corner's place fits between -1 and 1.
    shape.SetRound(area, style.radius, std::max({all.size.x, all.size.y, 1.0f}));
    FlatCorner& look = shape.corner;
    look.sizes[2] = Part(style.border / shape.length);
    look.sizes[3] = Part(style.edge / shape.length);
    look.shadow = {SignedPart(shadow / shape.length), SignedPart(blur / shape.length)};
    const Color light = tint.WithAlpha(1);
    const Color edge = style.edge > 0 ? style.edgeColor : Color{0, 0, 0, 0};
    // The order must be that of FlatCorner's colours. The tint goes in as opaque, since its
    // opacity is already in the shape.
    std::ranges::transform(std::array{style.top, style.bottom, style.borderColor, edge, style.shadowColor},
                           look.colors.begin(), [&](const Color& color) { return Pack(color * light); });
    if (fraction >= 1) return Add(all, {}, shape);

    const float angle = fraction * glm::two_pi<float>();
    // At a quarter the hand points right and this direction points up, which is stored as 0.5 and
    // 1.
    const glm::vec2 before = glm::vec2(-std::cos(angle), std::sin(angle)) * 0.5f + 0.5f;
    look.hand = fraction <= 0.5f ? Part(0.5f) : Part(1);
    // The same point twice makes AddCorner give every corner the same texel, however the area is
    // cut.
    if (fraction > 0) Add(all, {before, before}, shape);
}

void Brush::PaintPlain(const Rect& area, const Color& tint) {
    kind = Kind::Plain;
    Add(area, {}, Shape(tint, ground.opacity));
}

void Brush::PaintPicture(const Rect& area, const glm::vec4& part, const Color& tint) {
    kind = Kind::Picture;
    Add(area, part, Shape(tint, ground.opacity));
}

void Brush::PaintRoundPicture(const Rect& area, const glm::vec4& part, const Color& tint, const Rect& round,
                              const Corners& radius) {
    kind = Kind::RoundPicture;
    Shape shape(tint, ground.opacity);
    // Places are measured from the round shape, not from the painted area, so the rounding stays
    // put when only a part is painted.
    shape.SetRound(round, radius, std::max({round.size.x, round.size.y, 1.0f}));
    Add(area, part, shape);
}

void Brush::PaintText(const TextLayout& text, glm::vec2 corner, const Color& tint, bool hasShadow) {
    // Set before the early return, so a text that is still invisible is known to have letters.
    hasLetters = true;
    if (ground.opacity * tint.a <= 0) return; // its letters are drawn once somebody sees them
    if (hasShadow) {
        // At least 1, because a blur of 0 stands for the sharp letters.
        const int blur = std::max(1, static_cast<int>(std::lround(shadowBlur * LetterPixels())));
        // Painted first, so that its corners come before those of the letters it lies under.
        PaintLetters(text, corner - glm::vec2(0, shadowBelow), shadowColor.WithAlpha(shadowColor.a * tint.a),
                     blur);
    }
    PaintLetters(text, corner, tint, 0);
}

void Brush::PaintLetters(const TextLayout& text, glm::vec2 corner, const Color& tint, int blur) {
    const float pixels = LetterPixels();
    // Sizes are rounded to quarters of a pixel, so nearly equal ones share glyphs: 16 units at 1.1
    // pixels give 70, which is 17.5 pixels.
    const int quarterPixels = static_cast<int>(std::lround(text.Size() * pixels * 4));
    if (quarterPixels == 0) return; // too small to be seen
    for (const TextLayout::Character& character : text.Characters()) {
        if (character.code <= ' ') continue;
        const GlyphSheet::Glyph& glyph = GlyphSheet::Find(text.Font(), character.code, quarterPixels, blur);
        const glm::vec2 start = OnPixelRow(corner + character.start);
        // The shadow of an emoji skips this and is painted like that of any letter, in the
        // shadow's colour.
        if (glyph.hasColors && blur == 0) {
            PaintEmoji(text.Font(), character.code, quarterPixels, start, tint.a);
            continue;
        }
        const bool hasColor = character.color != TextLayout::noColor && blur == 0;
        // Glyphs are measured in pixels; the division brings them back to the object's units.
        PaintPicture({start + glyph.corner / pixels, glyph.size / pixels}, glyph.part,
                     hasColor ? Color::Hex(character.color, tint.a) : tint);
    }
}

// Its shape in black, and on it the light of each colour.
void Brush::PaintEmoji(const Font& font, char32_t emoji, int quarterPixels, glm::vec2 start, float opacity) {
    // Indexed by LetterLight. As colours are multiplied by their opacity, an opacity of 0 adds
    // light without hiding what is below, so black must come first.
    constexpr std::array<std::uint8_t, 4> colors[] = {
        {0, 0, 0, 255}, {255, 0, 0, 0}, {0, 255, 0, 0}, {0, 0, 255, 0}};
    const float pixels = LetterPixels();
    kind = Kind::Picture;
    for (const LetterLight light :
         {LetterLight::None, LetterLight::Red, LetterLight::Green, LetterLight::Blue}) {
        const GlyphSheet::Glyph& glyph = GlyphSheet::Find(font, emoji, quarterPixels, 0, light);
        Shape shape({1, 1, 1, opacity}, ground.opacity);
        shape.corner.colors[0] = colors[static_cast<int>(light)];
        Add({start + glyph.corner / pixels, glyph.size / pixels}, glyph.part, shape);
    }
}

// Letters are sharp when their line begins with a row of pixels.
glm::vec2 Brush::OnPixelRow(glm::vec2 point) const {
    const glm::mat4& matrix = ground.toCanvas;
    const float scale = matrix[1].y * ground.pixels;
    // Turned, slanted or upside-down text has no line along a row of pixels to move to.
    if (matrix[0].y != 0 || matrix[1].x != 0 || scale <= 0) return point;
    const float row = (matrix[1].y * point.y + matrix[3].y) * ground.pixels + ground.origin.y;
    // At scale 2 a row of 10.6 goes to 11, which moves the point by 0.2.
    return {point.x, point.y + (std::round(row) - row) / scale};
}

// --- What is seen of it

int Brush::CountPieces(Fill fill, float fraction) {
    if (fraction <= 0) return 0;
    // Relies on the turning fills standing last in Fill. More than half a turn is not convex, and
    // cutting by lines leaves only convex shapes, hence two pieces.
    return fill >= Fill::Clockwise && fraction > 0.5f && fraction < 1 ? 2 : 1;
}

void Brush::CutPiece(const Rect& area, Fill fill, float fraction, int piece) {
    if (fraction >= 1) return;
    const glm::vec2 edge = area.min + area.size * fraction;
    const glm::vec2 farEdge = area.Max() - area.size * fraction;
    switch (fill) {
    // Cut keeps what is left of the direction: for an area from 0 to 100 and a fraction of 0.25,
    // going up at x = 25 keeps 0 to 25.
    case Fill::Right: return Cut(edge, {0, 1});
    case Fill::Left: return Cut(farEdge, {0, -1});
    case Fill::Up: return Cut(edge, {-1, 0});
    case Fill::Down: return Cut(farEdge, {1, 0});
    default: break;
    }
    // Each piece is at most the half of a turn. The first begins at the top, the second at the bottom.
    const float turn = fill == Fill::Clockwise ? 1 : -1;
    const float angle = fraction * glm::two_pi<float>();
    const glm::vec2 middle = area.Center();
    const bool endsHere = fraction <= 0.5f || piece == 1;
    // Keeps the half in which this piece turns: clockwise, the right one for the first piece and
    // the left one for the second.
    Cut(middle, glm::vec2(0, piece == 0 ? -turn : turn));
    // At 0.75 clockwise the first piece keeps its whole half, and this cuts the second to the
    // lower left quarter.
    if (endsHere) Cut(middle, glm::vec2(std::sin(angle), std::cos(angle) * turn));
}

void Brush::Cut(glm::vec2 point, glm::vec2 direction) {
    const glm::vec2 left(-direction.y, direction.x);
    lines.emplace_back(left, -glm::dot(left, point));
}

void Brush::Add(const Rect& area, const glm::vec4& part, const Shape& shape) {
    // An area without width or height must stop here, as AddCorner divides by its size.
    if (shape.corner.opacity == 0 || area.size.x <= 0 || area.size.y <= 0) return;
    // The corners go around the area, so that neighbours in the list share a side; cutting keeps
    // this order.
    outline = {area.min, {area.min.x, area.Max().y}, area.Max(), {area.Max().x, area.min.y}};
    for (const glm::vec3& line : lines) {
        const auto isSeen = [&](glm::vec2 point) { return Side(line, point) >= 0; };
        if (std::ranges::all_of(outline, isSeen)) continue;
        cutOutline.clear();
        for (std::size_t i = 0; i < outline.size(); ++i) {
            const glm::vec2 from = outline[i], to = outline[(i + 1) % outline.size()];
            if (isSeen(from)) cutOutline.push_back(from);
            // A side with both ends on the same side of the line has no crossing, and the division
            // below would have no sound meaning.
            if (isSeen(from) == isSeen(to)) continue;
            const float before = Side(line, from), after = Side(line, to);
            // With 3 before and -1 after, the crossing lies at 0.75 of the way.
            cutOutline.push_back(glm::mix(from, to, before / (before - after)));
        }
        // Swapping lets both vectors keep their memory for the next line. An outline cut away
        // entirely stays empty and gives no quads.
        outline.swap(cutOutline);
    }
    // A fan of quads around the first corner; the last one may be a triangle.
    for (std::size_t i = 1; i + 1 < outline.size(); i += 2) {
        // Five points give the quads 0 1 2 3 and 0 3 4 4.
        for (const std::size_t at : {std::size_t{0}, i, i + 1, std::min(i + 2, outline.size() - 1)}) {
            AddCorner(outline[at], area, part, shape);
        }
    }
}

void Brush::AddCorner(glm::vec2 point, const Rect& area, const glm::vec4& part, const Shape& shape) {
    FlatCorner& corner = corners.emplace_back(shape.corner);
    const glm::vec2 place = (point - shape.middle) / shape.length;
    // Where the point lies in the whole area, so a cut picture keeps its scale and is not squeezed
    // into what is left.
    const glm::vec2 share = (point - area.min) / area.size;
    corner.position = glm::vec3(ground.toCanvas * glm::vec4(point, 0, 1));
    if (kind != Kind::Panel) Cover(glm::vec2(corner.position));
    corner.place = {SignedPart(place.x), SignedPart(place.y)};
    // The lower edge takes part.w and the upper one part.y, as the part's second axis runs against
    // the area's.
    corner.texel = {Part(glm::mix(part.x, part.z, share.x)), Part(glm::mix(part.w, part.y, share.y))};
}

void Brush::Cover(glm::vec2 canvasPoint) {
    lowest = glm::min(lowest, canvasPoint);
    highest = glm::max(highest, canvasPoint);
}

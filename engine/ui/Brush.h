#pragma once
#include "engine/draw/Color.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Place.h"
#include "engine/ui/Corners.h"
#include "engine/ui/Fill.h"

#include <array>
#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <span>
#include <vector>

class Font;
class TextLayout;
struct PanelStyle;

// A corner of something flat, as assets/shaders/interface.glsl reads it. Lengths are parts of one that is
// large enough for the whole shape.
struct FlatCorner {
    glm::vec3 position; // in the canvas
    std::array<std::int16_t, 2> place;
    std::array<std::int16_t, 2> shadow; // how far it lies below, and its blur
    // Where in the texture. A panel that is seen in part has a hand like a clock's: this is the direction
    // that lies before it, and whether it is in the first half of its turn or in the second.
    std::array<std::uint16_t, 2> texel;
    std::uint16_t hand;
    std::uint16_t opacity;
    std::array<std::uint16_t, 4> sizes; // half width, half height, border, edge
    std::array<std::uint16_t, 4> radii;
    std::array<std::array<std::uint8_t, 4>, 5> colors; // top, bottom, border, edge, shadow
};

// Paints graphics: takes rectangles in an object's own space, cuts them to what is seen of them, and makes
// them corners in its canvas, four for each quad.
class Brush {
public:
    // Where the next graphic is painted.
    struct Ground {
        glm::mat4 toCanvas{1};
        float opacity = 1;
        std::span<const glm::vec4> clips; // planes between which it is seen
        float pixels = 1;                 // of the screen to a unit of the canvas
        glm::vec2 origin{0};              // where the canvas's 0 is on the screen
        float letterScale = 1;            // of the object in the canvas, or of most others while that changes
    };
    void Begin(const Ground& ground);
    // Paints the rest of the graphic so much larger.
    void Scale(float factor);

    // A fraction of the panel is seen clockwise, from the top.
    void PaintPanel(const Rect& area, const PanelStyle& style, const Color& tint, float fraction = 1);
    void PaintPlain(const Rect& area, const Color& tint);
    // A part of the sheet that holds the graphic's picture.
    void PaintPicture(const Rect& area, const glm::vec4& part, const Color& tint);
    // Cut to a round shape, which may be larger than what is painted.
    void PaintRoundPicture(const Rect& area, const glm::vec4& part, const Color& tint, const Rect& shape,
                           const Corners& radius);
    // A text that was arranged in a rectangle with this lower left corner.
    void PaintText(const TextLayout& text, glm::vec2 corner, const Color& tint, bool hasShadow);

    // Calls paint for each piece of the area that is to be seen.
    template<class Paint>
    void Reveal(const Rect& area, Fill fill, float fraction, Paint paint) {
        const int pieces = CountPieces(fill, fraction);
        for (int piece = 0; piece < pieces; ++piece) {
            CutPiece(area, fill, fraction, piece);
            paint();
            lines.resize(clipCount);
        }
    }

    std::vector<FlatCorner> corners; // of what was painted since somebody took them

    // What the graphic is, and with it the shader that draws it. All of a graphic is of one kind.
    enum class Kind : std::uint8_t { Plain, Picture, RoundPicture, Panel };
    Kind kind = Kind::Plain;
    Ref<Picture> picture; // that it shows a part of
    bool hasLetters = false;

    // What it covers of the canvas. Shadows don't count: nobody minds on which of two neighbours they fall.
    glm::vec2 lowest{0}, highest{0};

private:
    struct Shape;

    static int CountPieces(Fill fill, float fraction);
    void CutPiece(const Rect& area, Fill fill, float fraction, int piece);
    // Leaves out what lies to the right of a line from this point in this direction.
    void Cut(glm::vec2 point, glm::vec2 direction);
    void Add(const Rect& area, const glm::vec4& part, const Shape& shape);
    void AddCorner(glm::vec2 point, const Rect& area, const glm::vec4& part, const Shape& shape);
    void Cover(glm::vec2 canvasPoint);
    void PaintLetters(const TextLayout& text, glm::vec2 corner, const Color& tint, int blur);
    void PaintEmoji(const Font& font, char32_t emoji, int quarterPixels, glm::vec2 start, float opacity);
    glm::vec2 OnPixelRow(glm::vec2 point) const;

    float LetterPixels() const { return ground.pixels * ground.letterScale; }

    Ground ground;
    std::vector<glm::vec3> lines; // a * x + b * y + c is at least 0 where something can be seen
    std::size_t clipCount = 0;
    std::vector<glm::vec2> outline, cutOutline;
};

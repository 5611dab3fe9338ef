#pragma once
#include "engine/draw/Texture.h"
#include "engine/ui/Font.h"

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>

// All letters that are on the screen, each in the size in which it is seen there, as one texture.
class GlyphSheet {
public:
    struct Glyph {
        glm::vec2 corner{0}; // its lower left, counted from where the letter starts on its line, in pixels
        glm::vec2 size{0};   // on the screen
        glm::vec4 part{0};   // of the texture: left, top, right, bottom, from 0 to 1
        bool hasColors = false;
    };
    static const Glyph& Find(const Font& font, char32_t letter, int quarterPixels, int blur = 0,
                             LetterLight light = LetterLight::None);

    // Grows when the sheet was full and began anew: then every text has to find its characters again.
    static int Edition();

    // With all that has been found.
    static const Texture& Pixels();
};

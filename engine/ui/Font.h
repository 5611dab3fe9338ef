#pragma once
#include "engine/ui/FontFile.h"

#include <string>
#include <unordered_map>

// The shapes and widths of a font's letters. Lengths are counted in sizes of the text, so that a text lies
// the same on every screen.
//
// Names come in all the world's scripts. What the font lacks is shown by the first of its stand-ins that has
// it; those are opened when they are first needed.
class Font {
public:
    // assets/fonts/NAME.ttf. In place of a missing one comes another, with one log line.
    static const Font& Named(std::string_view name);

    // One letter of all characters that a reader takes for one: a flag, a letter with its marks. It is used
    // like any character.
    static char32_t Join(std::u32string_view characters);

    float Width(char32_t letter) const;
    // What the gap between two letters is wider or, mostly, narrower than usual.
    float Kerning(char32_t left, char32_t right) const;
    float CapitalHeight() const { return file->CapitalHeight(); }

    // The size is in quarters of a pixel, the blur in whole pixels. What no font has is a box.
    LetterDrawing Draw(char32_t letter, int quarterPixels, int blur,
                       LetterLight light = LetterLight::None) const;
    bool HasColors(char32_t letter) const;

private:
    // Who shows a letter, and how.
    struct Shower {
        const FontFile* file;
        float scale = 1;
        float lift = 0;
        bool isBolder = false;
    };

    explicit Font(std::string_view name);
    Shower ShowerOf(std::u32string_view letter) const;
    float Measure(std::u32string_view letter) const;

    const FontFile* file;
    bool isBold;
    // Those of plain letters and digits have their place from the start, so that a number that counts never
    // asks for memory.
    static constexpr char32_t plainCharacters = 128;
    mutable std::vector<float> plainWidths;
    mutable std::vector<float> plainKernings;
    mutable std::unordered_map<char32_t, float> widths;
    mutable std::unordered_map<std::uint64_t, float> kernings;
};

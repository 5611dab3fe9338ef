#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <string_view>
#include <unordered_map>
#include <vector>

struct _TTF_Font;

// The shapes and widths of a font's characters. Lengths are counted in sizes of the text, so that a text lies
// the same on every screen.
class Font {
public:
    // assets/fonts/NAME.ttf. In place of a missing one comes another, with one log line.
    static const Font& Named(std::string_view name);

    float Width(char32_t character) const;
    // What the gap between two characters is wider or, mostly, narrower than usual.
    float Kerning(char32_t left, char32_t right) const;
    float CapitalHeight() const { return capitalHeight; }

    // A character as it is seen on the screen. It is kept twice as wide as it is shown, so that it can stand
    // between two pixels.
    struct Drawing {
        glm::ivec2 size{0};
        glm::vec2 corner{0}; // its lower left, counted from where the character starts on its line, in pixels
        std::vector<std::uint8_t> shades;
    };
    static constexpr int widening = 2;
    // The size is in quarters of a pixel, the blur in whole pixels. A missing character is a box.
    Drawing Draw(char32_t character, int quarterPixels, int blur) const;

private:
    explicit Font(_TTF_Font* file);
    void SetSize(int quarterPixels, int widening) const;
    int ShapedKerning(char32_t left, char32_t right) const;

    _TTF_Font* file; // null if there is none at all: then nothing is seen
    float capitalHeight = 0.72f;
    bool hasKernings = false;
    mutable glm::ivec2 resolution{0}; // that the file is set to
    mutable std::unordered_map<char32_t, float> widths;

    // Those of plain letters and digits have their place from the start, so that a number that counts never
    // asks for memory.
    static constexpr char32_t plainCharacters = 128;
    mutable std::vector<float> plainKernings;
    mutable std::unordered_map<std::uint64_t, float> kernings;
};

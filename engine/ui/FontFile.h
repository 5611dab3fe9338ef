#pragma once
#include <cstdint>
#include <glm/vec2.hpp>
#include <string_view>
#include <unordered_map>
#include <vector>

struct _TTF_Font;

// A letter as it is seen on the screen. It is kept twice as wide as it is shown, so that it can stand between
// two pixels.
struct LetterDrawing {
    static constexpr int widening = 2;

    glm::ivec2 size{0};
    glm::vec2 corner{0}; // its lower left, counted from where the letter starts on its line, in pixels
    std::vector<std::uint8_t> shades;
};

// An emoji has four drawings: its shape, and the light that it gives in each colour.
enum class LetterLight : std::uint8_t { None, Red, Green, Blue };

// A font as it lies on the disk. Lengths are counted in sizes of the text.
class FontFile {
public:
    // assets/fonts/NAME.ttf, opened when somebody first asks for it. Where there is none, nothing is seen,
    // and one log line tells of it.
    static const FontFile& Named(std::string_view name);

    explicit operator bool() const { return file; }
    bool Has(char32_t character) const;
    bool HasColors() const { return hasColors; }
    float CapitalHeight() const { return capitalHeight; }

    float Width(std::u32string_view letter) const;
    // What the gap between two characters is wider or, mostly, narrower than usual.
    float Kerning(char32_t left, char32_t right) const;

    struct Look {
        int quarterPixels; // its size
        int blur = 0;      // in whole pixels
        bool isBolder = false;
        LetterLight light = LetterLight::None;
    };
    LetterDrawing Draw(std::u32string_view letter, const Look& look) const;

private:
    explicit FontFile(std::string_view name);
    void SetSize(int quarterPixels, int widening, bool isBolder = false) const;
    int ShapedKerning(char32_t left, char32_t right) const;
    LetterDrawing DrawEmoji(std::u32string_view letter, const Look& look) const;

    _TTF_Font* file;
    float capitalHeight = 0.72f;
    bool hasKernings = false;
    bool hasColors = false;
    mutable glm::ivec2 resolution{0}; // that the file is set to

    // By how much a letter moves two signs apart, and how wide these are.
    mutable std::unordered_map<char32_t, int> widthsBetweenSigns;
    mutable int signs = 0;
};

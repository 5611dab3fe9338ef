#pragma once
#include <string>
#include <string_view>

// A colour as it is seen (sRGB), with its opacity. Templates write "#2A1A12", "#2A1A1280", or a name of the
// game's palette with an opacity in percent if it has one: "ink", "dim/72".
struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    // From the palette (assets/config/Palette.xml). An unknown name gives a loud pink and a log line.
    static Color Named(std::string_view name);
    static constexpr Color Hex(unsigned rgb, float a = 1) {
        return {((rgb >> 16) & 255) / 255.0f, ((rgb >> 8) & 255) / 255.0f, (rgb & 255) / 255.0f, a};
    }

    constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    constexpr bool operator==(const Color&) const = default;
    constexpr Color operator*(float factor) const { return {r * factor, g * factor, b * factor, a}; }
    constexpr Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
};

constexpr Color Lerp(const Color& from, const Color& to, float t) {
    return {from.r + (to.r - from.r) * t, from.g + (to.g - from.g) * t, from.b + (to.b - from.b) * t,
            from.a + (to.a - from.a) * t};
}

bool ParseValue(std::string_view text, Color& color);
std::string PrintValue(const Color& color);

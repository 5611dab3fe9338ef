/*
 * Turns text into colours and back. Named and ParseValue both look up palette names through
 * FindNamed, and ParseValue also takes hex digits after a "#". A failure travels up as an empty
 * optional until one of these two puts the fallback colour in its place.
 */
#include "engine/draw/Color.h"

#include "engine/draw/Palette.h"
#include "engine/text/Log.h"

#include <array>
#include <charconv>
#include <cmath>
#include <optional>

namespace {

constexpr Color unknown = Color::Hex(0xFF00C8);

template<class Number>
std::optional<Number> Parse(std::string_view text, int base) {
    Number number{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number, base);
    // from_chars stops at the first character that is no digit, so the end is compared too: "40x"
    // is refused, as are empty text and a number too large for the type.
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

std::optional<Color> ParseHex(std::string_view digits) {
    const std::optional<unsigned> number = Parse<unsigned>(digits, 16);
    if (!number) return std::nullopt;
    if (digits.size() == 6) return Color::Hex(*number);
    // The last two of eight digits are the opacity: 2A1A1280 gives the colour 2A1A12 with 0x80 /
    // 255, about 0.5.
    if (digits.size() == 8) return Color::Hex(*number >> 8, (*number & 255) / 255.0f);
    return std::nullopt;
}

// "ink" or "ink/40"
std::optional<Color> FindNamed(std::string_view text) {
    const std::size_t slash = text.find('/');
    // Without a slash this is the whole text, as substr takes npos for all that is left.
    const Color* color = Palette::Find(text.substr(0, slash));
    if (!color || slash == text.npos) return color ? std::optional(*color) : std::nullopt;
    const std::optional<int> percent = Parse<int>(text.substr(slash + 1), 10);
    return percent ? std::optional(color->WithAlpha(*percent / 100.0f)) : std::nullopt;
}

}

Color Color::Named(std::string_view name) {
    const std::optional<Color> color = FindNamed(name);
    if (!color) Log::Error("The palette has no colour \"{}\"", name);
    return color.value_or(unknown);
}

bool ParseValue(std::string_view text, Color& color) {
    const std::optional<Color> parsed = text.starts_with('#') ? ParseHex(text.substr(1)) : FindNamed(text);
    // Written on failure too, so the caller's earlier value is lost even when this returns false.
    color = parsed.value_or(unknown);
    return parsed.has_value();
}

std::string PrintValue(const Color& color) {
    std::string text = "#";
    for (const float part : {color.r, color.g, color.b, color.a}) {
        // Unclamped, a part of 2 would give 510 and so three digits. 0.5 gives 127.5, which is
        // rounded to 128 and printed as "80".
        text += fmt::format("{:02X}", static_cast<int>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)));
    }
    return text;
}

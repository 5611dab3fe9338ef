/*
 * Cuts, trims, uppercases and fills UTF-8 texts. Cutting goes by letters and trimming by code
 * points, so neither splits a character, while the other methods work on bytes.
 */
#include "game/basics/StringExtensions.h"

#include "engine/text/Letters.h"
#include "engine/text/Utf8.h"

#include <algorithm>

namespace {

// Also those of other scripts, and letters that show nothing.
bool IsBlank(char32_t code) {
    constexpr std::u32string_view blanks = U" \t\r\n\u00A0\u1680\u202F\u205F\u2800\u3000";
    return blanks.find(code) != blanks.npos || (code >= 0x2000 && code <= 0x200A) ||
           Letters::IsInvisible(code);
}

}

std::string StringExtensions::TrimToLength(std::string_view text, std::ptrdiff_t length) {
    std::size_t end = 0;
    // The end is a byte offset that moves one whole letter a round, and it stops early if the text
    // is shorter.
    for (std::ptrdiff_t i = 0; i < length && end < text.size(); ++i) end = Letters::End(text, end);
    return std::string(length > 0 ? text.substr(0, end) : text);
}

std::string StringExtensions::TrimToLength(std::string_view text, std::ptrdiff_t length,
                                           std::string_view postfix) {
    const auto has = [](std::string_view part) { return static_cast<std::ptrdiff_t>(Letters::Count(part)); };
    if (length >= has(text)) return std::string(text);
    return TrimToLength(text, length - has(postfix)).append(postfix);
}

// The result points into the given text and is valid only as long as that is.
std::string_view StringExtensions::Trim(std::string_view text) {
    // Both begin at the end, so that a text of nothing but blanks gives an empty view.
    std::size_t first = text.size(), end = text.size();
    for (std::size_t at = 0; at < text.size();) {
        const std::size_t start = at;
        if (IsBlank(Utf8::Next(text, at))) continue;
        first = std::min(first, start);
        end = at;
    }
    return text.substr(first, end - first);
}

// Also the letters with accents of the game's languages, which are two bytes each.
std::string StringExtensions::Uppercase(std::string_view text) {
    constexpr char accented = '\xC3';
    constexpr char divisionSign = '\xB7';
    std::string upper(text);
    for (std::size_t i = 0; i < upper.size(); ++i) {
        // In UTF-8, é is C3 A9 and É is C3 89: the second bytes are 0x20 apart, just like a and A.
        // The division sign lies among these letters but has no capital.
        const bool isAccented =
            i > 0 && upper[i - 1] == accented && upper[i] >= '\xA0' && upper[i] != divisionSign;
        if (isAccented || (upper[i] >= 'a' && upper[i] <= 'z')) upper[i] -= 'a' - 'A';
    }
    return upper;
}

void StringExtensions::ReplaceAll(std::string& text, std::string_view old, std::string_view now) {
    // Goes on behind what was put in, so an old text inside the new one is not replaced again.
    for (std::size_t at = 0; (at = text.find(old, at)) != text.npos; at += now.size()) {
        text.replace(at, old.size(), now);
    }
}

std::string StringExtensions::Format(std::string_view text, std::initializer_list<std::string_view> values) {
    std::string filled;
    for (std::size_t at = 0; at < text.size(); ++at) {
        const bool isPlace = text[at] == '{' && at + 2 < text.size() && text[at + 2] == '}';
        // A character below '0' turns into a huge index, which the check below turns down like any
        // other beyond the values. One character is read, so "{10}" is no place.
        const auto index = isPlace ? static_cast<std::size_t>(text[at + 1] - '0') : values.size();
        if (index < values.size()) {
            filled += values.begin()[index];
            // With the loop's own step this passes all three characters of the place.
            at += 2;
        } else {
            filled += text[at];
        }
    }
    return filled;
}

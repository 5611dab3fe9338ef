/*
 * Measures and cuts texts by stepping through them with Utf8::Next, so that a cut falls between
 * two characters and not inside one.
 */
#include "game/data/StringExtensions.h"

#include "engine/text/Utf8.h"

std::size_t StringExtensions::Length(std::string_view text) {
    std::size_t length = 0;
    for (std::size_t at = 0; at < text.size(); ++length) Utf8::Next(text, at);
    return length;
}

std::string StringExtensions::TrimToLength(std::string_view text, std::ptrdiff_t length) {
    std::size_t end = 0;
    for (std::ptrdiff_t i = 0; i < length && end < text.size(); ++i) Utf8::Next(text, end);
    return std::string(length > 0 ? text.substr(0, end) : text);
}

std::string StringExtensions::TrimToLength(std::string_view text, std::ptrdiff_t length,
                                           std::string_view postfix) {
    // Signed, since a negative length would turn into a huge one if it were compared with an
    // unsigned size.
    const auto has = [](std::string_view part) { return static_cast<std::ptrdiff_t>(Length(part)); };
    if (length >= has(text)) return std::string(text);
    // The postfix counts towards the length: ten characters cut to 8 with "..." keep five.
    return TrimToLength(text, length - has(postfix)).append(postfix);
}

#pragma once
#include <cstddef>
#include <string>
#include <string_view>

// Characters of texts, which are kept as UTF-8.
namespace Utf8 {

// The character that begins at this byte; moves on to the next one. A broken byte counts as U+FFFD.
char32_t Next(std::string_view text, std::size_t& at);

// The text with that character in place of each broken byte.
std::string Mend(std::string_view text);

void Append(std::string& text, char32_t character);

}

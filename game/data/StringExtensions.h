#pragma once
#include <cstddef>
#include <string>
#include <string_view>

// Texts that have to fit. Lengths count characters.
class StringExtensions {
public:
    static std::size_t Length(std::string_view text);

    // The beginning of a text, if it is longer than that and the length is above 0.
    static std::string TrimToLength(std::string_view text, std::ptrdiff_t length);
    // With something in place of what was cut off.
    static std::string TrimToLength(std::string_view text, std::ptrdiff_t length, std::string_view postfix);
    static std::string TrimWithDots(std::string_view text, std::ptrdiff_t length) {
        return TrimToLength(text, length, "...");
    }
};

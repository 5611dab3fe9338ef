#pragma once
#include <cstddef>
#include <initializer_list>
#include <string>
#include <string_view>

// Texts that have to fit, and what stands in them. Lengths count letters.
class StringExtensions {
public:
    // The beginning of a text, if it is longer than that and the length is above 0.
    static std::string TrimToLength(std::string_view text, std::ptrdiff_t length);
    // With something in place of what was cut off.
    static std::string TrimToLength(std::string_view text, std::ptrdiff_t length, std::string_view postfix);
    static std::string TrimWithDots(std::string_view text, std::ptrdiff_t length) {
        return TrimToLength(text, length, "...");
    }

    // Without the blanks around it: nothing if there is nothing to see.
    static std::string_view Trim(std::string_view text);
    static std::string Uppercase(std::string_view text);
    static void ReplaceAll(std::string& text, std::string_view old, std::string_view now);

    // With the first value in the place of "{0}", the second in that of "{1}", and so on. A place without a
    // value stays as it is, and so does whatever stands in the values.
    static std::string Format(std::string_view text, std::initializer_list<std::string_view> values);
};

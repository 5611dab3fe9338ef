/*
 * Reads and prints numbers as text, with lists of them parted by spaces.
 */
#include "engine/scene/Fields.h"

#include <fmt/format.h>

bool ParseNumbers(std::string_view text, float* numbers, int count) {
    const char* at = text.data();
    const char* end = at + text.size();
    for (int i = 0; i < count; ++i) {
        while (at != end && *at == ' ') ++at;
        const auto [next, error] = std::from_chars(at, end, numbers[i]);
        // Numbers read before the bad one stay written.
        if (error != std::errc()) return false;
        at = next;
    }
    // Spaces are skipped before a number but not after the last: with a count of 2, "1  2" is read
    // and "1 2 3" fails.
    return at == end;
}

std::string PrintNumber(float number) {
    return fmt::format("{}", number);
}
std::string PrintNumber(double number) {
    return fmt::format("{}", number);
}

std::string PrintNumbers(const float* numbers, int count) {
    std::string text;
    for (int i = 0; i < count; ++i) text += fmt::format("{}{}", i ? " " : "", numbers[i]);
    return text;
}

/*
 * Spells a whole number in English words, for use where digits are not wanted. ToWordString deals
 * with zero and the sign, and Words does the rest by splitting off millions, thousands and
 * hundreds and calling itself for how many there are of each.
 */
#include "game/analytics/IntExtensions.h"

#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>

namespace {

constexpr std::array<std::string_view, 20> units = {
    "zero",     "one",     "two",     "three",     "four",     "five",    "six",
    "seven",    "eight",   "nine",    "ten",       "eleven",   "twelve",  "thirteen",
    "fourteen", "fifteen", "sixteen", "seventeen", "eighteen", "nineteen"};
constexpr std::array<std::string_view, 10> tens = {"zero",  "ten",   "twenty",  "thirty", "forty",
                                                   "fifty", "sixty", "seventy", "eighty", "ninety"};

struct Group {
    std::int64_t size;
    std::string_view name;
};
// The largest comes first, since each group leaves only its remainder to the next.
constexpr std::array groups = {Group{1'000'000, "_million"}, Group{1'000, "_thousand"},
                               Group{100, "_hundred"}};

std::string Words(std::int64_t value) {
    std::string text;
    for (const Group& group : groups) {
        if (value < group.size) continue;
        // The count of a group is spelled in the same way: 250000 gives Words(250),
        // "two_hundred_fifty", and then "_thousand".
        text += Words(value / group.size);
        text += group.name;
        value %= group.size;
    }
    // Nothing is left after a round number, so 100 ends as "one_hundred" without a "zero".
    if (value == 0) return text;
    if (!text.empty()) text += '_';
    // Numbers below twenty have a word of their own in units, so 15 skips this step.
    if (value >= 20) {
        text += tens[static_cast<std::size_t>(value / 10)];
        value %= 10;
    }
    if (value > 0) text += units[static_cast<std::size_t>(value)];
    return text;
}

}

std::string IntExtensions::ToWordString(int value) {
    if (value == 0) return "zero";
    // In 64 bits -2147483648 can be negated, which would overflow an int of 32 bits.
    const std::int64_t magnitude = value; // the lowest number has no counterpart among the int
    return value < 0 ? "minus_" + Words(-magnitude) : Words(magnitude);
}

/*
 * Prints whole amounts either in full, with commas, or cut down to the largest unit that fits,
 * with two decimals at most.
 */
#include "game/basics/AmountHelper.h"

#include <algorithm>
#include <array>
#include <fmt/format.h>

namespace {

struct Unit {
    std::uint64_t size;
    char suffix;
};
constexpr std::array units = {Unit{1'000'000'000'000, 'T'}, Unit{1'000'000'000, 'B'}, Unit{1'000'000, 'M'},
                              Unit{1'000, 'K'}};

}

std::string AmountHelper::GetFullText(std::uint64_t amount) {
    std::string text = std::to_string(amount);
    // Steps by 4 because each comma lengthens the text: 1234567 becomes 1234,567 and then
    // 1,234,567.
    for (std::size_t digits = 3; digits < text.size(); digits += 4) text.insert(text.size() - digits, 1, ',');
    return text;
}

std::string AmountHelper::GetFullText(int amount) {
    return GetFullText(static_cast<std::uint64_t>(std::max(amount, 0)));
}

std::string AmountHelper::GetText(std::uint64_t amount) {
    for (const Unit& unit : units) {
        if (amount < unit.size) continue;
        // Whole division drops the rest: 1,239,999 / 10,000 is 123, hence 1.23M.
        const std::uint64_t hundredths = amount / (unit.size / 100);
        return fmt::format("{}{}", static_cast<double>(hundredths) / 100, unit.suffix);
    }
    return std::to_string(amount);
}

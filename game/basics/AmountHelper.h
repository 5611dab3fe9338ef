#pragma once
#include <cstdint>
#include <string>

// Amounts as players read them.
class AmountHelper {
public:
    static std::string GetFullText(std::uint64_t amount); // "1,234,567"
    static std::string GetFullText(int amount);           // never below 0
    static std::string GetText(std::uint64_t amount);     // "1.23M", never rounded up
};

/*
 * Prints measured figures beside their targets and remembers whether one was missed, so that a
 * program can make its exit code of it.
 */
#pragma once
#include <fmt/format.h>
#include <string>
#include <string_view>

// Figures with their targets, each a line. One that misses its target begins with "!".
class Report {
public:
    void AtMost(double target, std::string_view unit, double value, std::string_view what) {
        Print(value <= target, value, unit, what, fmt::format("at most {}", target));
    }
    void AtLeast(double target, std::string_view unit, double value, std::string_view what) {
        Print(value >= target, value, unit, what, fmt::format("at least {}", target));
    }
    bool IsMet() const { return isMet; }

private:
    void Print(bool isGood, double value, std::string_view unit, std::string_view what,
               const std::string& target) {
        // A miss stays: no later figure can set it back.
        isMet &= isGood;
        // Two decimals below 100, else none: 0.5 becomes 0.50, 250.4 becomes 250.
        fmt::print("{} {:>9.{}f} {:<9} {:<16} {}\n", isGood ? " " : "!", value, value < 100 ? 2 : 0, unit,
                   target, what);
    }

    bool isMet = true;
};

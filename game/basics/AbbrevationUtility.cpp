/*
 * Divides a number by the largest threshold that its absolute value reaches: -1500 becomes -1.5
 * with a K, while 999 stays without a suffix.
 */
#include "game/basics/AbbrevationUtility.h"

#include "engine/scene/Fields.h"

#include <cmath>

std::string AbbrevationUtility::AbbreviateNumber(float number) {
    struct Abbrevation {
        float threshold;
        char suffix;
    };
    for (const auto [threshold, suffix] : {Abbrevation{1e9f, 'B'}, {1e6f, 'M'}, {1e3f, 'K'}}) {
        if (std::abs(number) >= threshold) return PrintNumber(number / threshold) + suffix;
    }
    return PrintNumber(number);
}

#pragma once
#include "engine/scene/AsyncResult.h"

#include <cstdint>
#include <string>
#include <string_view>

class Text;

// Numbers that players see grow.
class TextUtility {
public:
    // From the number that the text shows now. Shortened, as in "1.5K", or in full. Cancelling the result
    // stops it. A text that is not seen stays as it is.
    static void DoChangeValues(Text& text, std::uint64_t to, float time, bool isShort = false,
                               const AsyncResult<>& result = {});
    // For what takes the place of such a number, which may still be growing.
    static void SetText(Text& text, std::string_view shown);
    // In the place of "{0}" in a text.
    static void DoChangeValues(Text& text, std::uint64_t startValue, std::uint64_t endValue,
                               const std::string& pattern, float duration);
};

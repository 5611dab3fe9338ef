/*
 * Reads a colour from hex digits with or without a prefix, by bringing them into the form with one
 * "#".
 */
#include "game/shelf/basics/ColorUtilities.h"

#include "engine/text/Log.h"

Color ColorUtilities::HexToColor(std::string_view hexString) {
    std::string_view digits = hexString;
    // "0xFF0000" becomes "FF0000" here and is parsed as "#FF0000" below.
    for (const std::string_view prefix : {"#", "0x"}) {
        if (digits.starts_with(prefix)) digits.remove_prefix(prefix.size());
    }
    Color color;
    if (ParseValue("#" + std::string(digits), color)) return color;
    Log::Info("{} is not a valid color string.", hexString);
    return Color{};
}

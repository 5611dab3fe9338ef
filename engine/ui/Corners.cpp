/*
 * Turns radii into text and back; the order of the fields is the order of the numbers.
 */
#include "engine/ui/Corners.h"

#include "engine/scene/Fields.h"

bool ParseValue(std::string_view text, Corners& corners) {
    float all = 0;
    if (ParseNumbers(text, &all, 1)) {
        corners = all;
        return true;
    }
    return ParseNumbers(text, &corners.topLeft, 4);
}

std::string PrintValue(const Corners& corners) {
    return PrintNumbers(&corners.topLeft, 4);
}

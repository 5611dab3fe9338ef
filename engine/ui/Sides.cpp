/*
 * Turns Sides into text and back, trying the short forms before the full four numbers.
 */
#include "engine/ui/Sides.h"

#include "engine/scene/Fields.h"

bool ParseValue(std::string_view text, Sides& sides) {
    float all = 0;
    glm::vec2 pair{0};
    if (ParseNumbers(text, &all, 1)) {
        sides = {all, all, all, all};
    } else if (ParseValue(text, pair)) {
        sides = {pair.x, pair.y, pair.x, pair.y};
    } else {
        // Fills all four from left on, so the fields must keep their order.
        return ParseNumbers(text, &sides.left, 4);
    }
    return true;
}

std::string PrintValue(const Sides& sides) {
    return PrintNumbers(&sides.left, 4);
}

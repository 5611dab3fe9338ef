#pragma once
#include <glm/vec2.hpp>
#include <string>
#include <string_view>

// Distances from the four sides of a rectangle. Templates write one number for all, two (across, upright), or
// four: left, top, right, bottom.
struct Sides {
    float left = 0, top = 0, right = 0, bottom = 0;

    glm::vec2 Sum() const { return {left + right, top + bottom}; }
    bool operator==(const Sides&) const = default;
};

bool ParseValue(std::string_view text, Sides& sides);
std::string PrintValue(const Sides& sides);

#pragma once
#include <string>
#include <string_view>

// Radii of a shape's corners. Templates write one number for all, or four: top left, top right, bottom right,
// bottom left. A radius larger than the shape has room for makes it fully round.
struct Corners {
    float topLeft = 0, topRight = 0, bottomRight = 0, bottomLeft = 0;

    Corners() = default;
    Corners(float all) : topLeft(all), topRight(all), bottomRight(all), bottomLeft(all) {}

    bool operator==(const Corners&) const = default;
};

bool ParseValue(std::string_view text, Corners& corners);
std::string PrintValue(const Corners& corners);

#pragma once
#include <cmath>

// The same direction, from 0 up to, but without, 360 degrees.
inline float FullAngle(float degrees) {
    const float angle = degrees - 360 * std::floor(degrees / 360);
    return angle < 360 ? angle : 0;
}

// The shorter way round, from -180 to 180 degrees.
inline float ShortAngle(float degrees) {
    return std::remainder(degrees, 360.0f);
}

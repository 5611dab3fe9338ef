/*
 * Works out easing from seven slow starts, one for each family. Eased gets the family and the
 * variant from the number of the enumeration value, so families must keep the order of Ease, with
 * In, Out and InOut for each.
 */
#include "engine/scene/Ease.h"

#include <array>
#include <cmath>
#include <numbers>

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// The slow start of each family. Its end and its middle are the same curve, turned round.
float Sine(float t) {
    return 1 - std::cos(t * pi / 2);
}
float Quad(float t) {
    return t * t;
}
float Cubic(float t) {
    return t * t * t;
}
float Expo(float t) {
    // Gives about 0.001 at 0 and not 0; Eased answers for the exact ends itself.
    return std::exp2(10 * (t - 1));
}

float Back(float t) {
    constexpr float overshoot = 1.70158f; // goes a tenth too far
    // Below 0 at first: t = 0.5 gives about -0.088.
    return t * t * ((overshoot + 1) * t - overshoot);
}

float Elastic(float t) {
    constexpr float period = 0.3f;
    return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
}

// Four parabolas, each a quarter as high as the next.
float Bounce(float t) {
    const float left = 1 - t;
    constexpr float width = 2.75f;
    constexpr float scale = width * width;
    struct Hop {
        float end, middle, height;
    };
    constexpr std::array hops = {Hop{1 / width, 0, 0}, Hop{2 / width, 1.5f / width, 0.75f},
                                 Hop{2.5f / width, 2.25f / width, 0.9375f},
                                 Hop{2, 2.625f / width, 0.984375f}};
    // The first hop that ends beyond left applies. For t = 0.5, left is 0.5, which falls in the
    // second hop and gives about 1 - 0.766 = 0.234.
    for (const Hop& hop : hops) {
        if (left < hop.end) return 1 - (scale * (left - hop.middle) * (left - hop.middle) + hop.height);
    }
    return 0;
}

constexpr std::array families = {&Sine, &Quad, &Cubic, &Expo, &Back, &Elastic, &Bounce};

}

float Eased(Ease ease, float time) {
    if (ease == Ease::Linear || time <= 0 || time >= 1) return time;
    // InOutCubic is 9, so the index is 8: 8 / 3 picks Cubic, and the remainder 2 the last case.
    const int index = static_cast<int>(ease) - 1;
    const auto family = families[static_cast<std::size_t>(index / 3)];
    switch (index % 3) {
    case 0: return family(time);
    case 1: return 1 - family(1 - time);
    // Each half runs the family at double speed and half height, and they meet at 0.5.
    default: return time < 0.5f ? family(2 * time) / 2 : 1 - family(2 - 2 * time) / 2;
    }
}

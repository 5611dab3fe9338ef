#pragma once
#include <cstdint>

// How something gets from here to there: evenly, with a gentle start or end, past the goal and back. In
// starts slowly, Out ends slowly.
enum class Ease : std::uint8_t {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce,
};

// The share of the way that is done after a share of the time, both from 0 to 1.
float Eased(Ease ease, float time);

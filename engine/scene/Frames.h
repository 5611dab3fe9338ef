#pragma once
#include <cstdint>

// One frame after the other, always in this order:
//
//     callbacks from outside, input | first-frame steps | frame steps | routines | tweens | animators |
//     late steps | layout | drawing | end-of-frame waits | destruction | scene changes
//
// The rooms of the layer add their work to a place in it.
class Frames {
public:
    enum class Place : std::uint8_t { Outside, Input, Tweens, Animators, Layout, Drawing, Count };

    static void Add(Place place, void (*work)());

    // One whole frame that lasted so long. Also what tests call.
    static void Run(double realSeconds);
    // Draws once more what stands there, for a picture of it.
    static void Draw();
};

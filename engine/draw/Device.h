#pragma once
#include "engine/draw/Bitmap.h"
#include "engine/draw/Color.h"

#include <algorithm>
#include <cstdint>
#include <glm/vec2.hpp>

struct Rect;
class RenderTarget;

// The graphics chip: where the next triangles go and how they meet what is there. Each setting holds until it
// is set again; whoever draws sets all that it relies on.
class Device {
public:
    static constexpr int samples = 4; // a pixel, for smooth edges

    // How finely it is drawn into pictures that are made from now on: from 0 to the highest level, which is
    // set at the start.
    static constexpr int highestQuality = 2;
    static int Quality() { return quality; }
    static void SetQuality(int level) { quality = std::clamp(level, 0, highestQuality); }

    // Null for the screen. Draws on all of it; a clip area is forgotten.
    static void SetTarget(const RenderTarget* target);
    static const RenderTarget* Target() { return target; }
    // The target then has room for only the lower left part of a screen of this size.
    static void SetWhole(glm::ivec2 size);

    static void Clear(const Color& color);

    enum class Blending : std::uint8_t {
        None,
        Over, // by opacity, with colours multiplied by it; where it is 0 they add light
    };
    static void SetBlending(Blending blending);

    // Triangles seen from behind are left out. The world is left-handed, so there the front is clockwise.
    enum class Sides : std::uint8_t { Both, Front, MirroredFront };
    static void SetSides(Sides sides);

    // Only this part of the target is drawn on, in pixels from its lower left.
    static void SetClip(const Rect& area);
    static void ClearClip();

    // Puts a picture of the same size in the place of all that was drawn.
    static void Replace(const RenderTarget& picture);

    // Waits until all is drawn. Only measurements need it.
    static void Finish();

    // What is meant for the screen is drawn into this picture instead, and there only in one part. Null ends
    // it.
    static void DrawScreenInto(const RenderTarget* picture, const Rect& part);

    // Where the screen is drawn from now on.
    enum class Surface : std::uint8_t {
        Window,
        Memory,  // for a picture of it
        Nowhere, // like all other frames, but for the last step: nobody sees them, so no pixels are filled
    };
    static void SetSurface(Surface surface);
    static bool IsSeen(); // or nowhere
    // What was drawn in memory. App::TakePicture cares for all that it takes.
    static Bitmap ReadMemory();

private:
    static inline int quality = highestQuality;
    static inline const RenderTarget* target = nullptr;
};

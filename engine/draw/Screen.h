#pragma once
#include "engine/scene/Event.h"
#include "engine/scene/Place.h"

#include <glm/vec2.hpp>

// What the game is seen on: a window, a phone's screen, or a picture in memory.
class Screen {
public:
    static glm::ivec2 Size(); // in pixels
    // The part that no notch or rounded corner covers, in pixels from the lower left.
    static Rect SafeArea();

    // Tests and `./play --size` set both; a phone's system does later.
    static void SetSize(glm::ivec2 size);
    static void SetSafeArea(Rect area);

    static inline Event<> OnResized;

    // What stands on it is not what the game shows: all of it, or a part in pixels. The next frame draws that
    // anew. Whoever changes objects needs none of this: the frame finds that out itself.
    static void Outdate();
    static void Outdate(const Rect& part);
    // Around all that was outdated since this was asked last.
    static Rect TakeOutdated();
};

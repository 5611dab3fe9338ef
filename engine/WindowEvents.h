#pragma once
#include <glm/vec2.hpp>

struct SDL_Window;

// What the system tells the game's window: fingers and keys, another size, the way to the background and
// back. It is handed on to those whom it concerns.
class WindowEvents {
public:
    static void HandleAll();

    // Nothing runs or is drawn meanwhile, as on a phone whose player takes a call.
    static bool IsInBackground();
    static bool HasQuit();

    static glm::ivec2 PixelSize(SDL_Window& window);
};

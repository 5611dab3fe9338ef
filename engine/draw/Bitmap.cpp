#include "engine/draw/Bitmap.h"

#include <SDL.h>

Bitmap::Bitmap(SDL_Surface* surface) {
    if (!surface) return;
    SDL_Surface* same = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
    if (!same) return;
    *this = Bitmap(glm::ivec2(same->w, same->h));
    for (int y = 0; y < size.y; ++y) {
        const auto* from = static_cast<const std::uint8_t*>(same->pixels) + y * same->pitch;
        std::uint8_t* to = At(0, y);
        for (int i = 0; i < size.x * 4; ++i) {
            const int opacity = from[i | 3];
            to[i] = static_cast<std::uint8_t>(i % 4 == 3 ? opacity : (from[i] * opacity + 127) / 255);
        }
    }
    SDL_FreeSurface(same);
}

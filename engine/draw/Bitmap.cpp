/*
 * Turns what SDL has read into a bitmap with multiplied colours, and makes smaller copies of
 * bitmaps.
 */
#include "engine/draw/Bitmap.h"

#include <SDL.h>
#include <algorithm>
#include <glm/common.hpp>

Bitmap::Bitmap(SDL_Surface* surface) {
    if (!surface) return;
    SDL_Surface* same = SDL_ConvertSurfaceFormat(surface, SDL_PIXELFORMAT_RGBA32, 0);
    if (!same) return;
    *this = Bitmap(glm::ivec2(same->w, same->h));
    for (int y = 0; y < size.y; ++y) {
        // SDL's rows may be longer than their pixels, so each start is found by the pitch.
        const auto* from = static_cast<const std::uint8_t*>(same->pixels) + y * same->pitch;
        std::uint8_t* to = At(0, y);
        for (int i = 0; i < size.x * 4; ++i) {
            // Setting the two lowest bits leads to the opacity of the same pixel: bytes 4 to 7 all
            // give 7. Adding 127 rounds to the nearest value.
            const int opacity = from[i | 3];
            to[i] = static_cast<std::uint8_t>(i % 4 == 3 ? opacity : (from[i] * opacity + 127) / 255);
        }
    }
    SDL_FreeSurface(same);
}

Bitmap Bitmap::Half() const {
    // A side of 1 stays 1, and its only row or column then counts twice.
    Bitmap half(glm::max(size / 2, glm::ivec2(1)));
    for (int y = 0; y < half.size.y; ++y) {
        const std::uint8_t* upper = At(0, 2 * y);
        const std::uint8_t* lower = At(0, std::min(2 * y + 1, size.y - 1));
        std::uint8_t* to = half.At(0, y);
        for (int x = 0; x < half.size.x; ++x) {
            const int left = 8 * x, right = 4 * std::min(2 * x + 1, size.x - 1);
            for (int i = 0; i < 4; ++i) {
                const int sum = upper[left + i] + upper[right + i] + lower[left + i] + lower[right + i];
                *to++ = static_cast<std::uint8_t>((sum + 2) / 4);
            }
        }
    }
    return half;
}

/*
 * Decodes a photo through SDL_image and turns it down if a side is over the limit: 4096 by 100
 * passes, 4097 by 100 does not.
 */
#include "engine/draw/PhotoReader.h"

#include <SDL_image.h>
#include <algorithm>

namespace {

constexpr int largestPhoto = 4096;

}

Bitmap ReadPhoto(std::string_view bytes) {
    // The 1 lets SDL_image close the stream itself, even when decoding fails.
    SDL_Surface* surface = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    const bool isShowable = surface && std::max(surface->w, surface->h) <= largestPhoto;
    Bitmap bitmap(isShowable ? surface : nullptr);
    SDL_FreeSurface(surface);
    return bitmap;
}

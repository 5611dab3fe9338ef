#pragma once
#include "engine/draw/Bitmap.h"

#include <string_view>

// A PNG or JPEG in memory, such as a player's photo. Empty if it is broken, or larger than phones can show.
Bitmap ReadPhoto(std::string_view bytes);

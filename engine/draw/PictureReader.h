#pragma once
#include "engine/draw/Bitmap.h"

#include <string_view>

// The pixels of a picture of assets/pictures, to be changed in memory. Empty if there is none of this name.
Bitmap ReadPicture(std::string_view name);

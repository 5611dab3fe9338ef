#pragma once
#include "engine/draw/Bitmap.h"

#include <string_view>

// The pixels of a picture of assets/pictures, to be changed in memory. Empty if there is none of this name.
Bitmap ReadPicture(std::string_view name);

// It is about to be seen: another thread reads it, with all that lies in its folder.
void ReadPictureAhead(std::string_view name);

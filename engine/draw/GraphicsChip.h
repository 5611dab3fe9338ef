#pragma once
#include "engine/draw/Texture.h"

#include <string>

// What the graphics chip tells of itself, for whoever wants to know why a phone draws something wrongly.
namespace GraphicsChip {

std::string Vendor();
std::string Name();
std::string Interface(); // through which the game speaks to it

// Whether pictures of this format can be drawn into.
bool CanDrawInto(Texture::Format format);

}

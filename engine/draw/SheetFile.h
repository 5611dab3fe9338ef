#pragma once
#include "engine/draw/Bitmap.h"

#include <cstdint>
#include <filesystem>
#include <glm/vec2.hpp>
#include <memory>
#include <string>

// How the pixels of a sheet lie in its file: the rows from the top, then the same in smaller sizes, each half
// of the one before, since making these takes longer than reading them. All is packed to a twentieth.
namespace SheetFile {

constexpr int smallerSizes = 2;

std::string Pack(Bitmap sheet);

// Null if the file is missing or damaged, or holds a sheet of another size.
using Pixels = std::unique_ptr<std::uint8_t[]>;
Pixels Read(const std::filesystem::path& file, glm::ivec2 size);

// In all sizes together.
std::size_t BytesOf(glm::ivec2 size);

}

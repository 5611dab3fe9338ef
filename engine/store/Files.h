#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// The two folders of the game: what it came with, and what it keeps on this device.
namespace Files {

// "config/RoomThemes.xml" and the like. Beside the program, unless set.
const std::filesystem::path& ResourceFolder();
void SetResourceFolder(std::filesystem::path folder);

// Where preferences, stores and downloads are kept. In the user's data folder, unless set.
const std::filesystem::path& DataFolder();
void SetDataFolder(std::filesystem::path folder);

// The file's bytes, or nothing if it cannot be read.
std::optional<std::string> Read(const std::filesystem::path& file);
// Writes aside, then renames: whoever reads the file sees the old bytes or the new, never a part.
bool Write(const std::filesystem::path& file, std::string_view bytes);

}

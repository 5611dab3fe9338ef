#pragma once
#include <cstdint>
#include <filesystem>
#include <vector>

// Reads Ogg Vorbis and WAV files.
namespace SoundFile {

struct Samples {
    int channels = 0;
    int rate = 0;                     // a second
    std::vector<std::int16_t> values; // of all channels in turn; empty for what is no sound
};

Samples Decode(const std::filesystem::path& file);

// In seconds; 0 for what is no sound.
float Length(const std::filesystem::path& file);

}

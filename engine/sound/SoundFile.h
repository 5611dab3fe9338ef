#pragma once
#include <cstddef>
#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <string>
#include <vector>

struct stb_vorbis;

// Reads Ogg Vorbis and WAV files.
namespace SoundFile {

struct Samples {
    int channels = 0;
    int rate = 0;                     // a second
    std::vector<std::int16_t> values; // of all channels in turn; empty for what is no sound
};

Samples Decode(const std::filesystem::path& file);

// In seconds, read from a few bytes; 0 for what is no sound.
float Length(const std::filesystem::path& file);

struct CloseVorbis {
    void operator()(stb_vorbis* file) const;
};
using Vorbis = std::unique_ptr<stb_vorbis, CloseVorbis>;

// An Ogg Vorbis file that is decoded bit by bit.
class Stream {
public:
    explicit Stream(const std::filesystem::path& file);

    int Channels() const { return channels; } // 0 for what is no such file
    int Rate() const { return rate; }

    // The next values, of all channels in turn. Fewer than asked for mean that this was the end.
    std::size_t Read(std::span<std::int16_t> values);
    void GoTo(double seconds);

private:
    std::string bytes;
    Vorbis vorbis;
    int channels = 0;
    int rate = 0;
};

}

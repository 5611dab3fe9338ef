/*
 * Decodes Ogg Vorbis and WAV files whole, measures their length, and streams Ogg Vorbis piece by
 * piece. Decode and Length try Vorbis first and fall back to WAV. For Vorbis, Length reads only
 * the two ends of the file, while a WAV is decoded to be measured. Failures come back as empty
 * samples, a length of 0 or a read of 0 values.
 */
#include "engine/sound/SoundFile.h"

#include "engine/store/Files.h"

#include <SDL_audio.h>
#include <algorithm>
#include <climits>
#include <fstream>
#include <string_view>

#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

using namespace SoundFile;

namespace {

// The bytes have to outlive it.
Vorbis OpenVorbis(const std::string& bytes) {
    // The decoder takes the size as an int, so a larger file is refused rather than cut by the
    // cast.
    if (bytes.size() > INT_MAX) return nullptr;
    int error = 0;
    return Vorbis(stb_vorbis_open_memory(reinterpret_cast<const unsigned char*>(bytes.data()),
                                         static_cast<int>(bytes.size()), &error, nullptr));
}

Samples DecodeVorbis(stb_vorbis& vorbis) {
    const stb_vorbis_info info = stb_vorbis_get_info(&vorbis);
    Samples samples{info.channels, static_cast<int>(info.sample_rate), {}};
    const std::size_t length = stb_vorbis_stream_length_in_samples(&vorbis);
    samples.values.resize(length * static_cast<std::size_t>(info.channels));
    // Takes the room as a count of single values but returns samples per channel, hence the
    // multiplication below, which trims the buffer to what was really decoded.
    const int decoded = stb_vorbis_get_samples_short_interleaved(
        &vorbis, info.channels, samples.values.data(), static_cast<int>(samples.values.size()));
    samples.values.resize(static_cast<std::size_t>(decoded * info.channels));
    return samples;
}

Samples DecodeWav(const std::string& bytes) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 size = 0;
    // The 1 has SDL close the reader itself, whether loading succeeds or not.
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &data,
                        &size)) {
        return {};
    }
    const std::unique_ptr<Uint8, void (*)(Uint8*)> owner(data, SDL_FreeWAV);
    // The data is read as 16-bit values below, so any other format gives empty samples.
    if (spec.format != AUDIO_S16LSB) return {};
    const auto* values = reinterpret_cast<const std::int16_t*>(data);
    return {spec.channels, spec.freq, {values, values + size / sizeof(std::int16_t)}};
}

// Reads a little-endian number: the bytes 44 AC 00 00 give 0x44 + 0xAC00 = 44100. Bytes beyond the
// end count as zero.
std::uint64_t WholeAt(std::string_view bytes, std::size_t place, std::size_t size) {
    std::uint64_t whole = 0;
    for (std::size_t i = 0; i < size && place + i < bytes.size(); ++i) {
        // Without the unsigned cast, a byte such as 0xAC could turn negative and set all the
        // higher bits.
        whole |= std::uint64_t(static_cast<unsigned char>(bytes[place + i])) << (8 * i);
    }
    return whole;
}

// An Ogg Vorbis file tells its rate on its first page, and on its last one how many samples there were.
float VorbisLength(std::ifstream& stream) {
    constexpr std::string_view page = "OggS";
    constexpr std::string_view head = "\x01vorbis";
    constexpr std::size_t headEnd = 64;
    // The most an Ogg page can take: 27 bytes of header, 255 of segment table and 255 * 255 of
    // data. A tail this long therefore holds the start of the last page.
    constexpr std::streamoff longestPage = 65307;

    std::string bytes(headEnd, '\0');
    stream.read(bytes.data(), headEnd);
    const std::size_t place = bytes.find(head);
    if (!stream || !bytes.starts_with(page) || place == std::string::npos) return 0;
    // After the 7 bytes of the head come 4 of version and 1 of channels, then the rate.
    const std::uint64_t rate = WholeAt(bytes, place + head.size() + 5, 4);

    stream.seekg(0, std::ios::end);
    const std::streamoff size = stream.tellg();
    bytes.resize(static_cast<std::size_t>(std::min(size, longestPage)));
    stream.seekg(size - static_cast<std::streamoff>(bytes.size()));
    stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    const std::size_t last = bytes.rfind(page);
    if (!stream || rate == 0 || last == std::string::npos) return 0;
    // The sample count lies 6 bytes into the page, after its mark, version and flags. It counts
    // each channel once, so 441000 at a rate of 44100 is 10 seconds whatever the channels.
    return static_cast<float>(static_cast<double>(WholeAt(bytes, last + 6, 8)) / static_cast<double>(rate));
}

}

void CloseVorbis::operator()(stb_vorbis* file) const {
    stb_vorbis_close(file);
}

Samples SoundFile::Decode(const std::filesystem::path& file) {
    const std::string bytes = Files::Read(file).value_or("");
    if (const Vorbis vorbis = OpenVorbis(bytes)) return DecodeVorbis(*vorbis);
    return DecodeWav(bytes);
}

float SoundFile::Length(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (const float length = VorbisLength(stream); length > 0) return length;
    const Samples samples = DecodeWav(Files::Read(file).value_or(""));
    if (samples.values.empty()) return 0;
    // Here the values of all channels are counted, so 88200 of them in stereo at 44100 make one
    // second.
    return static_cast<float>(samples.values.size()) / static_cast<float>(samples.channels * samples.rate);
}

Stream::Stream(const std::filesystem::path& file)
    : bytes(Files::Read(file).value_or("")),
      vorbis(OpenVorbis(bytes)) {
    // Without a decoder, Read gives 0 and GoTo does nothing.
    if (!vorbis) return;
    const stb_vorbis_info info = stb_vorbis_get_info(vorbis.get());
    channels = info.channels;
    rate = static_cast<int>(info.sample_rate);
}

std::size_t Stream::Read(std::span<std::int16_t> values) {
    if (!vorbis) return 0;
    const int read = stb_vorbis_get_samples_short_interleaved(vorbis.get(), channels, values.data(),
                                                              static_cast<int>(values.size()));
    // The decoder counts samples per channel, but callers count single values.
    return static_cast<std::size_t>(read * channels);
}

void Stream::GoTo(double seconds) {
    // Seeks by samples per channel: 1.5 seconds at 44100 is sample 66150.
    if (vorbis) stb_vorbis_seek(vorbis.get(), static_cast<unsigned>(seconds * rate));
}

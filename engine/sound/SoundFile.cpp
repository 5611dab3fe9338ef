#include "engine/sound/SoundFile.h"

#include "engine/store/Files.h"

#include <SDL_audio.h>
#include <climits>
#include <memory>

#define STB_VORBIS_HEADER_ONLY
#include <stb_vorbis.h>

namespace {

struct CloseVorbis {
    void operator()(stb_vorbis* stream) const { stb_vorbis_close(stream); }
};
using Vorbis = std::unique_ptr<stb_vorbis, CloseVorbis>;

// The bytes have to outlive it.
Vorbis OpenVorbis(const std::string& bytes) {
    if (bytes.size() > INT_MAX) return nullptr;
    int error = 0;
    return Vorbis(stb_vorbis_open_memory(reinterpret_cast<const unsigned char*>(bytes.data()),
                                         static_cast<int>(bytes.size()), &error, nullptr));
}

SoundFile::Samples DecodeVorbis(stb_vorbis& stream) {
    const stb_vorbis_info info = stb_vorbis_get_info(&stream);
    SoundFile::Samples samples{info.channels, static_cast<int>(info.sample_rate), {}};
    const std::size_t length = stb_vorbis_stream_length_in_samples(&stream);
    samples.values.resize(length * static_cast<std::size_t>(info.channels));
    const int decoded = stb_vorbis_get_samples_short_interleaved(
        &stream, info.channels, samples.values.data(), static_cast<int>(samples.values.size()));
    samples.values.resize(static_cast<std::size_t>(decoded * info.channels));
    return samples;
}

SoundFile::Samples DecodeWav(const std::string& bytes) {
    SDL_AudioSpec spec{};
    Uint8* data = nullptr;
    Uint32 size = 0;
    if (!SDL_LoadWAV_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1, &spec, &data,
                        &size)) {
        return {};
    }
    const std::unique_ptr<Uint8, void (*)(Uint8*)> owner(data, SDL_FreeWAV);
    if (spec.format != AUDIO_S16LSB) return {};
    const auto* values = reinterpret_cast<const std::int16_t*>(data);
    return {spec.channels, spec.freq, {values, values + size / sizeof(std::int16_t)}};
}

}

SoundFile::Samples SoundFile::Decode(const std::filesystem::path& file) {
    const std::string bytes = Files::Read(file).value_or("");
    if (const Vorbis stream = OpenVorbis(bytes)) return DecodeVorbis(*stream);
    return DecodeWav(bytes);
}

float SoundFile::Length(const std::filesystem::path& file) {
    const std::string bytes = Files::Read(file).value_or("");
    if (const Vorbis stream = OpenVorbis(bytes)) return stb_vorbis_stream_length_in_seconds(stream.get());
    const Samples samples = DecodeWav(bytes);
    if (samples.values.empty()) return 0;
    return static_cast<float>(samples.values.size()) / static_cast<float>(samples.channels * samples.rate);
}

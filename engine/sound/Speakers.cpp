#include "engine/sound/Speakers.h"

#include "engine/scene/Frames.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "engine/text/Log.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <algorithm>
#include <array>
#include <chrono>
#include <functional>
#include <future>
#include <memory>
#include <unordered_map>

namespace {

// More than anybody can tell apart.
constexpr std::size_t voiceCount = 32;

// What is longer is music: its samples go once another piece plays, those of effects stay.
constexpr float musicLength = 10;

// A sound's samples: decoded by another thread, then kept by the device.
class Decoded {
public:
    explicit Decoded(const std::filesystem::path& file)
        : decoding(std::async(std::launch::async, SoundFile::Decode, file)) {}
    ~Decoded() {
        if (buffer) alDeleteBuffers(1, &buffer);
    }

    bool IsReady() {
        if (!decoding.valid()) return true;
        if (decoding.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return false;
        const SoundFile::Samples samples = decoding.get();
        alGenBuffers(1, &buffer);
        alBufferData(buffer, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16,
                     samples.values.data(),
                     static_cast<ALsizei>(samples.values.size() * sizeof(std::int16_t)), samples.rate);
        return true;
    }
    ALuint Buffer() const { return buffer; }

private:
    std::future<SoundFile::Samples> decoding;
    ALuint buffer = 0;
};

struct Voice {
    ALuint source = 0;
    int number = 0; // of what it plays or played last
    std::shared_ptr<Decoded> decoded;
    bool isWaiting = false; // for its samples
    bool isPaused = false;

    bool IsFree() const {
        if (isWaiting || isPaused || (decoded && !decoded->IsReady())) return false;
        return State() != AL_PLAYING;
    }
    ALint State() const {
        ALint state = 0;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        return state;
    }
    void Begin() {
        if (!isWaiting || isPaused || !decoded->IsReady()) return;
        isWaiting = false;
        alSourcei(source, AL_BUFFER, static_cast<ALint>(decoded->Buffer()));
        alSourcePlay(source);
    }
    void SetPaused(bool newIsPaused) {
        isPaused = newIsPaused;
        if (isPaused) {
            alSourcePause(source);
        } else if (State() == AL_PAUSED) {
            alSourcePlay(source);
        }
    }
    void Stop() {
        alSourceStop(source);
        alSourcei(source, AL_BUFFER, 0);
        isWaiting = isPaused = false;
        number = 0;
        if (decoded && decoded->IsReady()) decoded = nullptr;
    }
};

struct Device {
    ALCdevice* device;
    ALCcontext* context;
    std::array<Voice, voiceCount> voices;
    std::unordered_map<const Sound*, std::shared_ptr<Decoded>> effects;

    Device(ALCdevice* device, ALCcontext* context) : device(device), context(context) {
        alcMakeContextCurrent(context);
        for (Voice& voice : voices) {
            alGenSources(1, &voice.source);
            alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
        }
    }
    ~Device() {
        for (Voice& voice : voices) {
            voice.Stop();
            voice.decoded = nullptr;
            alDeleteSources(1, &voice.source);
        }
        effects.clear();
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    std::shared_ptr<Decoded> Decode(const Sound& sound, const std::filesystem::path& file) {
        if (sound.Length() > musicLength) return std::make_shared<Decoded>(file);
        std::shared_ptr<Decoded>& effect = effects[&sound];
        if (!effect) effect = std::make_shared<Decoded>(file);
        return effect;
    }
};

std::unique_ptr<Device> opened;
float volume = 1;
int lastNumber = 0;

Voice* Find(int number) {
    if (!opened || number == 0) return nullptr;
    const auto found = std::find_if(opened->voices.begin(), opened->voices.end(),
                                    [=](const Voice& voice) { return voice.number == number; });
    return found == opened->voices.end() ? nullptr : &*found;
}

void BeginWaiting() {
    if (!opened) return;
    for (Voice& voice : opened->voices) voice.Begin();
}

}

bool Speakers::Open() {
    if (opened) return true;
    ALCdevice* device = alcOpenDevice(nullptr);
    ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (!context) {
        if (device) alcCloseDevice(device);
        Log::Warning("There is no sound device");
        return false;
    }
    opened = std::make_unique<Device>(device, context);
    SetVolume(volume);
    Frames::Add(Frames::Place::Outside, &BeginWaiting);
    return true;
}

void Speakers::Close() {
    opened = nullptr;
}

void Speakers::SetPaused(bool isPaused) {
    if (!opened || !alcIsExtensionPresent(opened->device, "ALC_SOFT_pause_device")) return;
    const char* name = isPaused ? "alcDevicePauseSOFT" : "alcDeviceResumeSOFT";
    reinterpret_cast<LPALCDEVICEPAUSESOFT>(alcGetProcAddress(opened->device, name))(opened->device);
}

float Speakers::Volume() {
    return volume;
}

void Speakers::SetVolume(float newVolume) {
    volume = newVolume;
    if (opened) alListenerf(AL_GAIN, volume);
}

int Speakers::Play(const Sound& sound, const Tone& tone) {
    if (!opened || sound.file.empty()) return 0;
    const auto voice =
        std::find_if(opened->voices.begin(), opened->voices.end(), std::mem_fn(&Voice::IsFree));
    if (voice == opened->voices.end()) return 0;
    voice->decoded = opened->Decode(sound, sound.file);
    voice->number = ++lastNumber;
    voice->isWaiting = true;
    Change(voice->number, tone);
    voice->Begin();
    return voice->number;
}

void Speakers::Change(int number, const Tone& tone) {
    const Voice* voice = Find(number);
    if (!voice) return;
    alSourcef(voice->source, AL_GAIN, tone.volume);
    alSourcef(voice->source, AL_PITCH, tone.pitch);
    alSourcei(voice->source, AL_LOOPING, tone.isLooped);
}

void Speakers::SetPaused(int number, bool isPaused) {
    if (Voice* voice = Find(number)) voice->SetPaused(isPaused);
}

void Speakers::Stop(int number) {
    if (Voice* voice = Find(number)) voice->Stop();
}

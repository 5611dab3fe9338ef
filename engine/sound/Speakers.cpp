/*
 * Plays sounds through OpenAL on a fixed set of voices: effects from buffers that a worker
 * decodes, long Ogg files through a MusicStream. Once Open has added GoOn to the frames, it begins
 * effects whose samples have arrived and looks about once a second whether the device is still
 * connected. A lost one is dropped with its voices and effects, and another thread opens the next.
 * Use then restores volume and pause and raises OnOpened, so that sources can ask for new voices.
 */
#include "engine/sound/Speakers.h"

#include "engine/Worker.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Frames.h"
#include "engine/sound/MusicStream.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "engine/text/Log.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <algorithm>
#include <array>
#include <chrono>
#include <cstring>
#include <functional>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

namespace {

// More than anybody can tell apart.
constexpr std::size_t voiceCount = 32;

// A longer Ogg file is music: it is decoded while it plays. Effects are decoded once, and kept.
constexpr float musicLength = 10;

constexpr double secondsBetweenLooks = 1; // at the device

// An Ogg file of 12 seconds is streamed; a WAV file of 12 seconds, or an Ogg file of exactly 10,
// is decoded whole as an effect.
bool IsMusic(const std::filesystem::path& file, float length) {
    return length > musicLength && file.extension() == ".ogg";
}

// An effect's samples in the device. Another thread decodes them and brings them there.
class Effect {
public:
    explicit Effect(const std::filesystem::path& file) {
        static auto& reader = *new Worker;
        // Shared, because get is called for each voice that plays the effect and again in the
        // destructor; a plain future gives its value once.
        buffer = reader.Do([file] { return Read(file); }).share();
    }
    ~Effect() {
        // Waits if the samples are still being decoded, so that the buffer they end up in is
        // deleted too.
        const ALuint name = buffer.get();
        alDeleteBuffers(1, &name);
    }

    bool IsReady() const { return buffer.wait_for(std::chrono::seconds(0)) == std::future_status::ready; }
    ALuint Buffer() const { return buffer.get(); }

private:
    static ALuint Read(const std::filesystem::path& file) {
        const SoundFile::Samples samples = SoundFile::Decode(file);
        ALuint buffer = 0;
        alGenBuffers(1, &buffer);
        // The size is in bytes: a second of stereo at 44100 is 88200 values, or 176400 bytes. The
        // current context holds for the whole process, so this works on the worker's thread.
        alBufferData(buffer, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16,
                     samples.values.data(),
                     static_cast<ALsizei>(samples.values.size() * sizeof(std::int16_t)), samples.rate);
        return buffer;
    }

    std::shared_future<ALuint> buffer;
};

// Plays an effect or a piece of music.
struct Voice {
    ALuint source = 0;
    int number = 0; // of what it plays or played last
    Effect* effect = nullptr;
    float start = 0; // of the effect, in seconds
    std::unique_ptr<MusicStream> music;
    bool isWaiting = false; // for the effect's samples
    bool isPaused = false;

    bool IsFree() const {
        if (music) return music->HasEnded();
        // A voice that waits for samples or is paused is not playing either, yet it is taken.
        return !isWaiting && !isPaused && State() != AL_PLAYING;
    }
    ALint State() const {
        ALint state = 0;
        alGetSourcei(source, AL_SOURCE_STATE, &state);
        return state;
    }
    void Begin() {
        // Tried in Play and again in each frame until the samples are there. Music never waits
        // here, and a paused effect begins in the first frame after its pause.
        if (!isWaiting || isPaused || !effect->IsReady()) return;
        isWaiting = false;
        alSourcei(source, AL_BUFFER, static_cast<ALint>(effect->Buffer()));
        if (start > 0) alSourcef(source, AL_SEC_OFFSET, start);
        alSourcePlay(source);
    }
    void SetPaused(bool newIsPaused) {
        isPaused = newIsPaused;
        if (music) return music->SetPaused(isPaused);
        if (isPaused) {
            alSourcePause(source);
        } else if (State() == AL_PAUSED) {
            alSourcePlay(source);
        }
    }
    void SetLooped(bool isLooped) const {
        if (music) music->SetLooped(isLooped);
        // Music loops in its stream, so the source's own looping is switched off for it, even if
        // an effect had it on before.
        alSourcei(source, AL_LOOPING, !music && isLooped);
    }
    void Stop() {
        music = nullptr;
        alSourceStop(source);
        // OpenAL does not delete a buffer that a source still holds, nor change the buffer of a
        // playing source. So the source is stopped first and then let go of its buffer.
        alSourcei(source, AL_BUFFER, 0);
        isWaiting = isPaused = false;
        number = 0;
    }
};

struct Device {
    ALCdevice* device;
    ALCcontext* context;
    std::array<Voice, voiceCount> voices;
    std::unordered_map<const Sound*, std::unique_ptr<Effect>> effects;

    Device(ALCdevice* device, ALCcontext* context) : device(device), context(context) {
        // The al calls below act on the current context, so this comes first.
        alcMakeContextCurrent(context);
        for (Voice& voice : voices) {
            alGenSources(1, &voice.source);
            alSourcei(voice.source, AL_SOURCE_RELATIVE, AL_TRUE);
        }
    }
    ~Device() {
        for (Voice& voice : voices) {
            voice.Stop();
            alDeleteSources(1, &voice.source);
        }
        // Comes after the sources, which could still hold the buffers, and before the context
        // goes: this waits for effects still being decoded, and their worker needs the context.
        effects.clear();
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(context);
        alcCloseDevice(device);
    }

    bool IsConnected() const {
        ALCint isConnected = ALC_TRUE;
        // Without the extension a lost device can't be noticed, and it counts as connected.
        if (alcIsExtensionPresent(device, "ALC_EXT_disconnect"))
            alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
        return isConnected == ALC_TRUE;
    }

    Effect& EffectOf(const Sound& sound, const std::filesystem::path& file) {
        std::unique_ptr<Effect>& effect = effects[&sound];
        if (!effect) effect = std::make_unique<Effect>(file);
        return *effect;
    }
};

std::unique_ptr<Device> opened;
float volume = 1;
bool isInBackground = false;
int lastNumber = 0;

bool isWanted = false;
double nextLook = 0;
// Another thread opens the next device, since that can take longer than a frame.
std::future<ALCdevice*> opening;
// The system writes on the terminal of each device that can't be opened. So those that there were in vain at
// the start are not tried again until there are others.
std::optional<std::string> triedInVain;

Voice* Find(int number) {
    // Stopped voices have the number 0, so it must not be looked for. Numbers run on from device
    // to device, so one from an earlier device finds nothing.
    if (!opened || number == 0) return nullptr;
    const auto found = std::find_if(opened->voices.begin(), opened->voices.end(),
                                    [=](const Voice& voice) { return voice.number == number; });
    return found == opened->voices.end() ? nullptr : &*found;
}

std::string NamesOfDevices() {
    std::string names;
    // The names stand one after another, each closed by a zero, with an empty one at the end: "A",
    // "B" and the empty one give "A\nB\n".
    for (const char* name = alcGetString(nullptr, ALC_ALL_DEVICES_SPECIFIER); name && *name;
         name += std::strlen(name) + 1) {
        names += std::string(name) + '\n';
    }
    return names;
}

bool Use(ALCdevice* device) {
    ALCcontext* context = device ? alcCreateContext(device, nullptr) : nullptr;
    if (context) {
        opened = std::make_unique<Device>(device, context);
    } else if (device) {
        alcCloseDevice(device);
    }
    if (!opened) return false;
    triedInVain.reset();
    // A new context starts at full volume and knows of no pause. Both are set before OnOpened, in
    // which sources may already start their voices.
    Speakers::SetVolume(volume);
    if (isInBackground) Speakers::SetPaused(true);
    Speakers::OnOpened.Raise();
    return true;
}

void LookAtDevice() {
    if (opening.valid()) {
        // Taking the result leaves the future invalid, so a later frame can look again. Until then
        // no second opening is begun.
        if (opening.wait_for(std::chrono::seconds(0)) == std::future_status::ready) Use(opening.get());
        return;
    }
    if (Clock::RealTime() < nextLook) return;
    nextLook = Clock::RealTime() + secondsBetweenLooks;
    if (opened && opened->IsConnected()) return;
    opened = nullptr;
    static auto& opener = *new Worker;
    // The worker gets its own copy of the names, since Use may reset triedInVain on this thread.
    // While the list is the same as the one tried in vain, the result is null, and the next look
    // compares again.
    opening = opener.Do([tried = triedInVain] {
        return tried && *tried == NamesOfDevices() ? nullptr : alcOpenDevice(nullptr);
    });
}

void GoOn() {
    if (isWanted) LookAtDevice();
    if (!opened) return;
    for (Voice& voice : opened->voices) voice.Begin();
}

}

bool Speakers::Open() {
    if (opened) return true;
    isWanted = true;
    // Added before the first try, so that a device plugged in later is found even if this one
    // fails.
    Frames::Add(Frames::Place::Outside, &GoOn);
    if (Use(alcOpenDevice(nullptr))) return true;
    triedInVain = NamesOfDevices();
    Log::Warning("There is no sound device");
    return false;
}

void Speakers::Close() {
    isWanted = false;
    // A device that is still being opened belongs to nobody yet: this waits for it and closes it.
    if (ALCdevice* device = opening.valid() ? opening.get() : nullptr) alcCloseDevice(device);
    opened = nullptr;
}

void Speakers::SetPaused(bool isPaused) {
    // Kept without a device too, so that Use can pause one that is opened in the background.
    isInBackground = isPaused;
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

int Speakers::Play(const Sound& sound, const Tone& tone, double start) {
    if (!opened || sound.file.empty()) return 0;
    const auto voice =
        std::find_if(opened->voices.begin(), opened->voices.end(), std::mem_fn(&Voice::IsFree));
    // With all 32 voices taken, the new sound stays unheard rather than cutting off another.
    if (voice == opened->voices.end()) return 0;
    // A voice that has ended still has its number and its buffer or stream. Clearing them keeps
    // the old number from steering the new sound.
    voice->Stop();
    voice->number = ++lastNumber;
    if (IsMusic(sound.file, sound.Length())) {
        voice->music = std::make_unique<MusicStream>(sound.file, start, voice->source, tone.isLooped);
    } else {
        voice->effect = &opened->EffectOf(sound, sound.file);
        voice->start = static_cast<float>(start);
        voice->isWaiting = true;
    }
    // Before Begin, so that an effect is heard at its volume and pitch from the first sample.
    Change(voice->number, tone);
    voice->Begin();
    return voice->number;
}

void Speakers::Change(int number, const Tone& tone) {
    const Voice* voice = Find(number);
    if (!voice) return;
    alSourcef(voice->source, AL_GAIN, tone.volume);
    alSourcef(voice->source, AL_PITCH, tone.pitch);
    voice->SetLooped(tone.isLooped);
}

void Speakers::SetPaused(int number, bool isPaused) {
    if (Voice* voice = Find(number)) voice->SetPaused(isPaused);
}

void Speakers::Stop(int number) {
    if (Voice* voice = Find(number)) voice->Stop();
}

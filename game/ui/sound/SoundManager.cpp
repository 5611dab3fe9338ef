/*
 * Plays music through one source, single effects through another, and repeated effects through
 * channels that are made when needed and then reused. Created makes the first manager the shared
 * one and ties it to the settings. ChangeMusic swaps the music and LowerMusic quiets it for an
 * effect; both work through the one tween musicFade, and isMusicLeaving decides whether the volume
 * may rise again. FadeInMusic lowers the music to 0 and FadeOutMusic raises it to maxVolume,
 * whatever their names suggest.
 */
#include "game/ui/sound/SoundManager.h"

#include "engine/scene/Clock.h"
#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "game/basics/ListExtensions.h"
#include "game/basics/events/EventListener.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"
#include "game/ui/sound/MusicRoomConverter.h"

#include <algorithm>

namespace {

constexpr float signboardVolume = 0.85f;
constexpr float signboardSwell = 8; // seconds until it is that loud

// The clock of sounds, which also goes on while the game stands still.
Tween Fade(SoundSource& source, float volume, float seconds) {
    // Starts from the present volume, so a fade that replaces another one goes on without a jump.
    return Tween::Number(source, &SoundSource::SetVolume, source.Volume(), volume, seconds)
        .With(Ease::OutSine)
        .InRealTime();
}

template<class Entry, class Type>
Entry* Find(std::vector<Entry>& list, Type type) {
    const auto found = std::ranges::find(list, type, &Entry::type);
    // Points into the list itself, so that the clips AnyTake loads stay with the entry for the
    // next time.
    if (found != list.end()) return &*found;
    Log::Error("There is no sound for {}", EnumNames<Type>::Of(type));
    return nullptr;
}

}

void SoundManager::MusicSoundData::Fields(FieldList& f) {
    f("type", type);
    f("path", path);
}

void SoundManager::EffectSoundData::Fields(FieldList& f) {
    f("type", type);
    f("clip", clip);
    f("takes", takes);
}

// The first call loads every take. One take uses the plain name; with "tile" and 3 takes the names
// are "tile-1", "tile-2" and "tile-3".
Ref<Sound> SoundManager::EffectSoundData::AnyTake() {
    if (clips.empty() && takes == 1) clips.push_back(Sound::Load(clip));
    while (std::ssize(clips) < takes) {
        clips.push_back(Sound::Load(fmt::format("{}-{}", clip, clips.size() + 1)));
    }
    return ListExtensions::Random(clips);
}

void SoundManager::Fields(FieldList& f) {
    f("musicList", musicList);
    f("soundList", soundList);
    f("musicSource", musicSource);
    f("musicPath", musicPath);
    f("timeToFade", timeToFade);
    f("maxVolume", maxVolume);
    f("soundSource", soundSource);
    f("maxAudioSourceNumber", maxAudioSourceNumber);
    f("maxVolumeSound", maxVolumeSound);
    f("timeToFadeMusicForSound", timeToFadeMusicForSound);
    f("soundWithoutMusic", soundWithoutMusic);
    f("converter", converter);
    f("restoreAllListener", restoreAllListener);
    f("muteAllListener", muteAllListener);
    f.Action("MuteAll", &SoundManager::MuteAll);
    f.Action("RestoreSoundsAndMusic", &SoundManager::RestoreSoundsAndMusic);
}

void SoundManager::Created() {
    dataService = Services::Get<IDataService>();
    // A later manager gets its data service but sets up nothing and leaves the first one in place.
    if (I) return;
    I = this;
    musicSource->SetLooped(true);
    // Music starts silent, and ChangeMusic raises it once a clip is set.
    musicSource->SetVolume(0);
    soundSource->SetVolume(maxVolumeSound);
    GeneralData& options = dataService->Settings().General;
    options.OnMusicSwitched.Add(this, &SoundManager::SwitchMusic);
    options.OnSoundSwitched.Add(this, &SoundManager::SwitchSound);
    SwitchMusic(options.IsMusicOn());
    SwitchSound(options.IsSoundOn());
    EventListener::OpenListener(restoreAllListener);
    EventListener::OpenListener(muteAllListener);
}

void SoundManager::Destroyed() {
    EventListener::CloseListener(restoreAllListener);
    EventListener::CloseListener(muteAllListener);
}

// --- Effects

Ref<Sound> SoundManager::ClipOf(SoundEffectType type) {
    EffectSoundData* effect = Find(soundList, type);
    return effect ? effect->AnyTake() : nullptr;
}

void SoundManager::PlayOneShot(const std::vector<SoundEffectType>& types) {
    if (!types.empty()) PlayOneShot(ListExtensions::Random(types));
}

void SoundManager::PlaySingleSound(const std::vector<SoundEffectType>& types) {
    if (!types.empty()) PlaySingleSound(ListExtensions::Random(types));
}

void SoundManager::PlayOneShot(SoundEffectType type) {
    if (!I) return;
    const Ref<Sound> clip = I->ClipOf(type);
    I->MakeWayFor(type, clip);
    I->soundSource->PlayOver(clip);
}

void SoundManager::PlaySingleSound(SoundEffectType type) {
    const Ref<Sound> clip = ClipOf(type);
    // Without a clip, the sound played before is left alone.
    if (!clip) return;
    MakeWayFor(type, clip);
    soundSource->SetClip(clip);
    soundSource->Play();
}

void SoundManager::StopSound() {
    soundSource->Stop();
}

void SoundManager::MakeWayFor(SoundEffectType type, const Ref<Sound>& clip) {
    // The clip is needed too, since its length tells how long the music stays low.
    const bool isAlone = clip && std::ranges::find(soundWithoutMusic, type) != soundWithoutMusic.end();
    if (isAlone) Start(LowerMusic(clip->Length()));
}

// The music begins to come back two fades before the sound ends.
Routine SoundManager::LowerMusic(float seconds) {
    FadeInMusic(timeToFadeMusicForSound);
    // A sound of 4 seconds with fades of 0.3 waits 3.4 seconds; the music is back at full volume
    // after 3.7.
    co_await RealSeconds(seconds - 2 * timeToFadeMusicForSound);
    FadeOutMusic(timeToFadeMusicForSound);
}

// --- Repeated effects

void SoundManager::PlayLooped(SoundEffectType type, float seconds) {
    const double end = Clock::RealTime() + seconds;
    StartLoop(type, [=] { return Clock::RealTime() < end; });
}

// A free one, a new one, or the one that was taken first, whatever it plays.
SoundManager::Channel& SoundManager::TakeChannel() {
    auto channel =
        std::ranges::find_if(channels, [](const Channel& channel) { return !channel.source->IsPlaying(); });
    if (channel == channels.end()) {
        if (std::ssize(channels) < maxAudioSourceNumber) {
            SceneObject& object =
                SceneObject::New(fmt::format("audio_source_{}", channels.size()), &Object());
            channels.push_back({&object.Add<SoundSource>()});
        }
        channel = std::prev(channels.end());
    }
    // A silent channel may still have a running loop, as after StopSignboardSound. Left alone, it
    // would stop the new sound when its old condition ends.
    Stop(channel->loop);
    // An old swell or fade would go on changing the volume of the new sound.
    Tween::StopAll(*channel->source);
    // Moves the taken channel to the front and keeps the order of the others: taking C from A, B,
    // C gives C, A, B. So the last one is always the one taken longest ago.
    std::rotate(channels.begin(), channel, std::next(channel));
    return channels.front();
}

Ref<SoundSource> SoundManager::StartLoop(SoundEffectType type, std::function<bool()> goesOn) {
    const Ref<Sound> clip = ClipOf(type);
    if (!clip) return nullptr;
    Channel& channel = TakeChannel();
    channel.effect = type;
    const Ref<SoundSource> source = channel.source;
    source->SetClip(clip);
    source->SetLooped(true);
    // MuteSound reaches only the channels that exist when it is called, so a new one copies the
    // state of the main source.
    source->SetMuted(soundSource->IsMuted());
    source->SetVolume(maxVolumeSound);
    source->Play();
    channel.loop = Start(Loop(source, std::move(goesOn)));
    return source;
}

Routine SoundManager::Loop(Ref<SoundSource> source, std::function<bool()> goesOn) {
    while (goesOn()) co_await NextFrame();
    source->Stop();
}

void SoundManager::FadeOutLooped(float seconds, SoundEffectType type) {
    for (const Channel& channel : channels) {
        // Looks from the front, so of several loops with this effect only the one taken last
        // fades.
        if (!channel.loop || channel.effect != type) continue;
        Tween::StopAll(*channel.source);
        Fade(*channel.source, 0, seconds);
        return;
    }
}

void SoundManager::SwellSignboard(const Ref<SoundSource>& source) const {
    if (!source) return;
    // StartLoop has set the full volume, and Fade starts from what it finds, so this must come
    // first.
    source->SetVolume(0);
    Fade(*source, std::min(signboardVolume, maxVolumeSound), signboardSwell);
}

void SoundManager::StopSignboardSound() {
    for (const Channel& channel : channels) {
        // Only the sources stop. The loops run on until their conditions end, but their channels
        // already count as free.
        if (channel.loop) channel.source->Stop();
    }
    StopSound();
}

// --- Music

void SoundManager::SetMusic(SceneType sceneValue, bool forcedLoad) {
    SetMusic(converter->GetMusicTypeBySceneType(sceneValue), forcedLoad);
}

void SoundManager::SetMusic(MusicType target, bool forceLoad) {
    const MusicSoundData* music = Find(musicList, target);
    if (!music) return;
    const Ref<Sound> clip = Sound::Load(musicPath + music->path);
    // An earlier change that still waits for its fade would otherwise put its own clip in later.
    Stop(musicChange);
    if (clip != musicSource->Clip() || forceLoad) {
        musicChange = Start(ChangeMusic(clip));
    } else {
        // The stopped change may have left this set, and FadeOutMusic would then do nothing. So
        // going from A to B and back to A during the fade lets A rise again from where it is.
        isMusicLeaving = false;
        FadeOutMusic(timeToFade);
    }
}

void SoundManager::StopMusic() {
    Stop(musicChange);
    musicChange = Start(ChangeMusic(nullptr));
}

// The next one may be none. An effect that lowers the music meanwhile brings back nothing that leaves.
Routine SoundManager::ChangeMusic(Ref<Sound> next) {
    isMusicLeaving = true;
    if (musicSource->Clip()) FadeInMusic(timeToFade);
    while (musicFade) co_await musicFade;
    musicSource->SetClip(next);
    // After a stop isMusicLeaving stays true, which keeps later calls of FadeOutMusic without
    // effect until SetMusic is called.
    if (!next) co_return;
    musicSource->Play();
    isMusicLeaving = false;
    FadeOutMusic(timeToFade);
}

void SoundManager::FadeInMusic(float seconds) {
    musicFade.Stop();
    musicFade = Fade(*musicSource, 0, seconds);
}

void SoundManager::FadeOutMusic(float seconds) {
    if (isMusicLeaving) return;
    musicFade.Stop();
    musicFade = Fade(*musicSource, maxVolume, seconds);
}

// --- Silence

void SoundManager::MuteMusic(bool isMuted) {
    musicSource->SetMuted(isMuted);
}

void SoundManager::MuteSound(bool isMuted) {
    soundSource->SetMuted(isMuted);
    for (const Channel& channel : channels) channel.source->SetMuted(isMuted);
}

void SoundManager::MuteAll(bool isMuted) {
    MuteMusic(isMuted);
    MuteSound(isMuted);
}

// Reads the settings afresh, so it undoes MuteAll without any state saved before.
void SoundManager::RestoreSoundsAndMusic() {
    const GeneralData& options = dataService->Settings().General;
    SwitchMusic(options.IsMusicOn());
    SwitchSound(options.IsSoundOn());
}

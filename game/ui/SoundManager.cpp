/*
 * Plays music on one looped source and effects on another. SetMusic goes from scene to music type
 * to path through two lists, then starts a routine that fades out, swaps the clip and fades in. A
 * new request stops the routine before it, and a new fade the fade before it, so two never pull at
 * the volume together.
 */
#include "game/ui/SoundManager.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"

#include <algorithm>

void SoundManager::MusicSoundData::Fields(FieldList& f) {
    f("type", type);
    f("path", path);
}

void SoundManager::EffectSoundData::Fields(FieldList& f) {
    f("type", type);
    f("clip", clip);
}

void SoundManager::Matching::Fields(FieldList& f) {
    f("key", key);
    f("value", value);
}

void SoundManager::Fields(FieldList& f) {
    f("musicList", musicList);
    f("soundList", soundList);
    f("sceneToMusicList", sceneToMusicList);
    f("musicSource", musicSource);
    f("soundSource", soundSource);
    f("timeToFade", timeToFade);
    f("maxVolume", maxVolume);
}

void SoundManager::Created() {
    musicSource->SetLooped(true);
    // Only the first manager becomes the shared one and listens to the settings.
    if (I) return;
    I = this;
    GeneralData& options = Services::Get<IDataService>()->Settings().General;
    options.OnMusicSwitched.Add(this, &SoundManager::SwitchMusic);
    options.OnSoundSwitched.Add(this, &SoundManager::SwitchSound);
}

void SoundManager::SetMusic(SceneType sceneValue, bool forcedLoad) {
    const auto matching = std::ranges::find(sceneToMusicList, sceneValue, &Matching::key);
    // A scene without an entry falls back to this type; a type without a path leaves the present
    // music as it is.
    const MusicType type = matching == sceneToMusicList.end() ? MusicType::ZozudoRuvizi : matching->value;
    const auto music = std::ranges::find(musicList, type, &MusicSoundData::type);
    if (music == musicList.end()) return;
    Stop(change);
    change = Start(ChangeMusic(music->path, forcedLoad));
}

void SoundManager::StopMusic() {
    Stop(change);
    change = Start(ChangeMusic({}, false));
}

// An empty path is silence.
Routine SoundManager::ChangeMusic(std::string path, bool forcedLoad) {
    const bool isAnother = path != currentMusic || forcedLoad;
    // currentMusic changes only after this fade. If B is asked for while A plays, and A again
    // before the fade ends, A still counts as current: it is not reloaded, and its volume just
    // climbs back.
    if (isAnother && !currentMusic.empty()) co_await FadeTo(0);
    if (isAnother) {
        currentMusic = path;
        musicSource->SetClip(path.empty() ? nullptr : Sound::Load(path));
        musicSource->SetVolume(0);
    }
    if (path.empty()) co_return;
    if (isAnother) musicSource->Play();
    co_await FadeTo(maxVolume);
}

Tween SoundManager::FadeTo(float volume) {
    fade.Stop();
    // Starts from the volume of this moment, so an interrupted fade turns round without a jump.
    fade = Tween::Number(*musicSource, &SoundSource::SetVolume, musicSource->Volume(), volume, timeToFade)
               .With(Ease::OutSine);
    return fade;
}

void SoundManager::PlayOneShot(SoundEffectType type) {
    const auto effect = std::ranges::find(soundList, type, &EffectSoundData::type);
    if (effect != soundList.end()) soundSource->PlayOver(effect->clip);
}

void SoundManager::MuteMusic(bool isMuted) {
    musicSource->SetMuted(isMuted);
}

void SoundManager::MuteSound(bool isMuted) {
    soundSource->SetMuted(isMuted);
}

/*
 * Keeps a list of what is being played and reckons how far each entry is from the real-time clock
 * and the pitch, so that it runs on even without a voice. All positions share one time, markedAt.
 * What changes the pace, the looping or the pause therefore calls Mark first, which settles the
 * positions by the old values, and then passes the change on to the voices. TakeSpeakers starts
 * the entries anew on another device from these positions.
 */
#include "engine/sound/SoundSource.h"

#include "engine/scene/Clock.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace {

// Sums of frames miss a round time by a hair.
constexpr double hair = 1e-5;

}

void SoundSource::Fields(FieldList& f) {
    f("clip", clip);
    f("volume", volume);
    f("pitch", pitch);
    f("isMuted", isMuted);
    f("isLooped", isLooped);
    f.Action("Play", &SoundSource::Play);
    f.Action("Stop", &SoundSource::Stop);
}

void SoundSource::SetClip(Ref<Sound> newClip) {
    StopClip();
    clip = newClip;
}

void SoundSource::Play() {
    // Asked before SetPaused clears isPaused. If nothing but laid-over sounds is left, they go on
    // and the clip starts from its beginning.
    const bool goesOn = isPaused && std::any_of(all.begin(), all.end(), std::not_fn(&Playing::isOver));
    SetPaused(false);
    if (goesOn) return;
    StopClip();
    Start(clip, 1, false);
}

void SoundSource::Pause() {
    if (IsPlaying()) SetPaused(true);
}

void SoundSource::SetPaused(bool newIsPaused) {
    // While paused, this moves markedAt on and leaves the positions alone, so the pause is not
    // counted.
    Mark();
    isPaused = newIsPaused;
    for (const Playing& playing : all) Speakers::SetPaused(playing.voice, isPaused);
}

void SoundSource::Stop() {
    for (const Playing& playing : all) Speakers::Stop(playing.voice);
    all.clear();
    isPaused = false;
}

void SoundSource::PlayOver(Ref<Sound> sound, float itsVolume) {
    Start(sound, itsVolume, true);
}

bool SoundSource::IsPlaying() const {
    return !isPaused &&
           std::any_of(all.begin(), all.end(), [this](const Playing& playing) { return IsGoing(playing); });
}

void SoundSource::SetVolume(float newVolume) {
    volume = newVolume;
    ChangeVoices();
}

void SoundSource::SetMuted(bool newIsMuted) {
    isMuted = newIsMuted;
    ChangeVoices();
}

void SoundSource::SetPitch(float newPitch) {
    Mark();
    pitch = newPitch;
    ChangeVoices();
}

void SoundSource::SetLooped(bool newIsLooped) {
    // Brings a looped clip back into one round while it still counts as looped: 25 seconds into a
    // clip of 10 become 5, and 5 more are played. Marked after the change, it would count as
    // ended.
    Mark();
    isLooped = newIsLooped;
    ChangeVoices();
}

void SoundSource::Start(Ref<Sound> sound, float itsVolume, bool isOver) {
    if (!sound || !IsActive()) return;
    Mark();
    all.push_back({sound, itsVolume, isOver});
    GiveVoice(all.back());
}

void SoundSource::GiveVoice(Playing& playing) const {
    // Without a device the voice is 0, and the entry still counts on by the clock.
    playing.voice = Speakers::Play(*playing.sound, Tone(playing), playing.position);
    if (isPaused) Speakers::SetPaused(playing.voice, true);
}

// On the new device all goes on where it is.
void SoundSource::TakeSpeakers() {
    Mark();
    for (Playing& playing : all) GiveVoice(playing);
}

void SoundSource::StopClip() {
    std::erase_if(all, [](const Playing& playing) {
        if (!playing.isOver) Speakers::Stop(playing.voice);
        return !playing.isOver;
    });
}

double SoundSource::Position(const Playing& playing) const {
    return playing.position + (isPaused ? 0 : (Clock::RealTime() - markedAt) * pitch);
}

bool SoundSource::IsGoing(const Playing& playing) const {
    return (isLooped && !playing.isOver) || Position(playing) + hair < playing.sound->Length();
}

// Takes down how far everything is, before something changes that.
void SoundSource::Mark() {
    std::erase_if(all, [this](const Playing& playing) { return !IsGoing(playing); });
    for (Playing& playing : all) playing.position = std::fmod(Position(playing), playing.sound->Length());
    markedAt = Clock::RealTime();
}

Speakers::Tone SoundSource::Tone(const Playing& playing) const {
    return {isMuted ? 0 : volume * playing.volume, pitch, isLooped && !playing.isOver};
}

void SoundSource::ChangeVoices() {
    for (const Playing& playing : all) Speakers::Change(playing.voice, Tone(playing));
}

/*
 * Binds the sound settings to their field names, picks the click clips in turn and applies the
 * stored values to a source.
 */
#include "game/minigames/wheel/WheelSoundControllerSettings.h"

#include "engine/sound/SoundSource.h"

#include <algorithm>

void AudioSourceData::Fields(FieldList& f) {
    f("bypassEffects", bypassEffects);
    f("bypassListenerEffects", bypassListenerEffects);
    f("bypassReverbZones", bypassReverbZones);
    f("loop", loop);
    f("playOnAwake", playOnAwake);
    f("priority", priority);
    f("volume", volume);
    f("pitch", pitch);
    f("stereoPan", stereoPan);
    f("spatialBlend", spatialBlend);
    f("reverbZoneMix", reverbZoneMix);
}

void AudioSourceDatas::Fields(FieldList& f) {
    f("type", type);
    f("data", data);
}

Ref<Sound> WheelSoundControllerSettings::GetRegularClipByIndex(int index) const {
    // The index may grow without end but must not be negative: with 3 clips, index 4 gives clip 1.
    // Without clips the result is null.
    return regularClips.empty() ? nullptr : regularClips[index % regularClips.size()];
}

void WheelSoundControllerSettings::ApplyAudioSourceSettings(SoundSource& source, WheelSoundType type) const {
    // The first entry of a type counts; without one the source keeps the values it has.
    const auto found = std::ranges::find(datas, type, &AudioSourceDatas::type);
    if (found == datas.end()) return;
    source.SetLooped(found->data.loop);
    source.SetVolume(found->data.volume);
    source.SetPitch(found->data.pitch);
}

void WheelSoundControllerSettings::Fields(FieldList& f) {
    f("maxPlayingClips", maxPlayingClips);
    f("regularClips", regularClips);
    f("commonClip", commonClip);
    f("datas", datas);
}

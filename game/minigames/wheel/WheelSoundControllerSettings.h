#pragma once
#include "engine/scene/Classes.h"
#include "engine/sound/Sound.h"

#include <cstdint>
#include <vector>

class SoundSource;

enum class WheelSoundType : std::uint8_t { Regular, Common };

// How a source sounds. The speakers go by its loop, volume and pitch.
struct AudioSourceData {
    bool bypassEffects = false;
    bool bypassListenerEffects = false;
    bool bypassReverbZones = false;
    bool loop = false;
    bool playOnAwake = false;
    int priority = 128;
    float volume = 1;
    float pitch = 1;
    float stereoPan = 0;
    float spatialBlend = 0;
    float reverbZoneMix = 1;

    void Fields(FieldList& f);
};

struct AudioSourceDatas {
    WheelSoundType type = WheelSoundType::Regular;
    AudioSourceData data;

    void Fields(FieldList& f);
};

// What the wheel's pointer sounds like: a click at each peg, and the rattle over a fast wheel.
class WheelSoundControllerSettings : public DataAsset {
public:
    int maxPlayingClips = 10; // clicks at once

    using DataAsset::DataAsset;
    static Ref<WheelSoundControllerSettings> Load(std::string_view path) {
        return LoadData<WheelSoundControllerSettings>(path);
    }

    Ref<Sound> GetRegularClipByIndex(int index) const; // one after the other, and from the first again
    Ref<Sound> GetCommonClip() const { return commonClip; }
    void ApplyAudioSourceSettings(SoundSource& source, WheelSoundType type) const;

    void Fields(FieldList& f) override;

private:
    std::vector<Ref<Sound>> regularClips;
    Ref<Sound> commonClip;
    std::vector<AudioSourceDatas> datas;
};

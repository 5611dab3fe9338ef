/*
 * Declares the player of music and effects, with the lists that its template fills through Fields.
 * The music's state is the current path, the routine that changes it and the running fade.
 */
#pragma once
#include "engine/scene/Tween.h"
#include "engine/sound/SoundSource.h"
#include "game/table/SceneType.h"
#include "game/ui/MusicType.h"
#include "game/ui/SoundEffectType.h"

#include <string>
#include <vector>

// Plays the rooms' music and all effects.
class SoundManager : public Component {
public:
    struct MusicSoundData {
        MusicType type = MusicType::ZozudoRuvizi;
        std::string path;

        void Fields(FieldList& f);
    };
    struct EffectSoundData {
        SoundEffectType type = SoundEffectType::ButtonClick;
        Ref<Sound> clip;

        void Fields(FieldList& f);
    };
    // Ties a scene to a type of music, so several scenes can share one piece.
    struct Matching {
        SceneType key = SceneType::ZozudoRuvizi;
        MusicType value = MusicType::ZozudoRuvizi;

        void Fields(FieldList& f);
    };

    // Set by the first manager that is created.
    static inline Ref<SoundManager> I;

    // Fades over to the room's music. It starts anew only if it is another, or if forced.
    void SetMusic(SceneType sceneValue, bool forcedLoad = false);
    void StopMusic();
    void PlayOneShot(SoundEffectType type);

    void MuteMusic(bool isMuted);
    void MuteSound(bool isMuted);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    // The settings tell whether sound is on, the sources whether it is muted, hence the negation.
    void SwitchMusic(bool isOn) { MuteMusic(!isOn); }
    void SwitchSound(bool isOn) { MuteSound(!isOn); }
    Routine ChangeMusic(std::string path, bool forcedLoad);
    // Stops the fade before it; the result can be awaited.
    Tween FadeTo(float volume);

    std::vector<MusicSoundData> musicList;
    std::vector<EffectSoundData> soundList;
    // Searched from the top, so the first entry for a scene counts.
    std::vector<Matching> sceneToMusicList;
    Ref<SoundSource> musicSource;
    Ref<SoundSource> soundSource;
    float timeToFade = 1;
    float maxVolume = 1;

    // Empty while there is no music.
    std::string currentMusic;
    Handle change;
    Tween fade;
};

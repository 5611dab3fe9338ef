#pragma once
#include "engine/scene/Tween.h"
#include "engine/sound/SoundSource.h"
#include "game/data/rooms/SceneType.h"
#include "game/ui/sound/MusicType.h"
#include "game/ui/sound/SoundEffectType.h"

#include <functional>
#include <string>
#include <vector>

class EventListener;
class IDataService;
class MusicRoomConverter;

// Plays the music and all effects. One piece of music is heard at a time, and goes on until another room or
// silence takes its place. Effects lie over it and over each other; for the few that end a round or a match
// the music makes way.
class SoundManager : public Component {
public:
    struct MusicSoundData {
        MusicType type = MusicType::ZozudoRuvizi;
        std::string path; // below musicPath

        void Fields(FieldList& f);
    };
    struct EffectSoundData {
        SoundEffectType type = SoundEffectType::ButtonClick;
        std::string clip;
        int takes = 1; // "tile-1" to "tile-3": any of them is played, as no two tiles sound the same

        void Fields(FieldList& f);
        Ref<Sound> AnyTake();

    private:
        std::vector<Ref<Sound>> clips; // once it was played
    };

    static inline Ref<SoundManager> I;

    // --- Effects. Of a list, one is played by chance.

    // Where there is no manager nothing is heard, so nobody has to ask for one first.
    static void PlayOneShot(SoundEffectType type);
    static void PlayOneShot(const std::vector<SoundEffectType>& types);
    // In place of the last one that was played in this way.
    void PlaySingleSound(SoundEffectType type);
    void PlaySingleSound(const std::vector<SoundEffectType>& types);
    void StopSound();

    // --- Effects that are repeated as long as a condition holds and its owner is there
    //
    //     SoundManager::I->PlayLooped(SoundEffectType::TimerTick, this, &Seat::isTimeShort);

    template<class Owner, class Condition>
    void PlayLooped(SoundEffectType type, Owner* owner, Condition condition) {
        StartLoop(type, Bound(owner, condition));
    }
    void PlayLooped(SoundEffectType type, float seconds);
    // It goes on unheard until its condition ends.
    void FadeOutLooped(float seconds, SoundEffectType type);

    // The sign over the door swings ever more.
    template<class Owner, class Condition>
    void PlaySignboardSound(Owner* owner, Condition condition) {
        SwellSignboard(StartLoop(SoundEffectType::SwingShot, Bound(owner, condition)));
    }
    void StopSignboardSound(); // and all that is repeated

    // --- Music

    // Fades over to the room's music. The same one goes on, unless it is to begin anew.
    void SetMusic(SceneType sceneValue, bool forcedLoad = false);
    void SetMusic(MusicType target, bool forceLoad = false);
    void StopMusic();

    // Makes way for something else, and comes back. Music that was stopped stays away.
    void FadeInMusic(float seconds);
    void FadeOutMusic(float seconds);

    // --- Silence

    void MuteMusic(bool isMuted);
    void MuteSound(bool isMuted);
    void MuteAll(bool isMuted);
    // As the player has chosen in the settings.
    void RestoreSoundsAndMusic();

    // What the player had chosen before a purchase silenced everything. The purchase keeps it here.
    bool lastMusicState = false;
    bool lastSoundState = false;

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Destroyed() override;

private:
    // One more source, for an effect that is repeated.
    struct Channel {
        Ref<SoundSource> source;
        SoundEffectType effect = SoundEffectType::TimerTick;
        Handle loop;
    };

    template<class Owner, class Condition>
    static std::function<bool()> Bound(Owner* owner, Condition condition) {
        return [owner = Ref<Owner>(owner), condition] { return owner && std::invoke(condition, *owner); };
    }

    void SwitchMusic(bool isOn) { MuteMusic(!isOn); }
    void SwitchSound(bool isOn) { MuteSound(!isOn); }

    Ref<Sound> ClipOf(SoundEffectType type);
    void MakeWayFor(SoundEffectType type, const Ref<Sound>& clip);
    Routine LowerMusic(float seconds);
    Routine ChangeMusic(Ref<Sound> next);

    Channel& TakeChannel();
    Ref<SoundSource> StartLoop(SoundEffectType type, std::function<bool()> goesOn);
    Routine Loop(Ref<SoundSource> source, std::function<bool()> goesOn);
    void SwellSignboard(const Ref<SoundSource>& source) const;

    std::vector<MusicSoundData> musicList;
    std::vector<EffectSoundData> soundList;
    Ref<SoundSource> musicSource;
    std::string musicPath = "music/";
    float timeToFade = 0.5f;
    float maxVolume = 1;
    Ref<SoundSource> soundSource;
    int maxAudioSourceNumber = 8;
    float maxVolumeSound = 1;
    float timeToFadeMusicForSound = 0.3f;
    std::vector<SoundEffectType> soundWithoutMusic;
    Ref<MusicRoomConverter> converter;
    Ref<EventListener> restoreAllListener;
    Ref<EventListener> muteAllListener;

    Ref<IDataService> dataService;
    std::vector<Channel> channels; // the one taken last stands first
    Tween musicFade;
    Handle musicChange;
    bool isMusicLeaving = false;
};

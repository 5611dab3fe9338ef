#pragma once
#include "engine/scene/Component.h"
#include "engine/sound/Sound.h"
#include "engine/sound/Speakers.h"

#include <vector>

// Something that can be heard. It plays one clip, and others may be laid over it. How far they are goes by
// the game's clock, with a sound device and without. It falls silent when its object is switched off.
class SoundSource : public Component {
public:
    Ref<Sound> Clip() const { return clip; }
    void SetClip(Ref<Sound> clip); // stops the present one

    void Play(); // from its beginning; goes on after a pause
    void Pause();
    void Stop(); // both also for what is laid over

    // Lays a sound over whatever plays, once, at this source's volume and pitch.
    void PlayOver(Ref<Sound> sound, float volume = 1);

    // Whether anything of it can be heard, muted or not.
    bool IsPlaying() const;

    float Volume() const { return volume; }
    void SetVolume(float volume);
    bool IsMuted() const { return isMuted; }
    void SetMuted(bool isMuted);
    void SetPitch(float pitch);
    // Switched off while the clip plays, it plays to its end.
    bool IsLooped() const { return isLooped; }
    void SetLooped(bool isLooped);

    void Fields(FieldList& f) override;

protected:
    void Created() override { Speakers::OnOpened.Add(this, &SoundSource::TakeSpeakers); }
    void Disabled() override { Stop(); }

private:
    struct Playing {
        Ref<Sound> sound;
        float volume = 1;
        bool isOver = false; // laid over the clip
        int voice = 0;
        double position = 0; // in seconds of the sound, when it was last marked
    };

    double Position(const Playing& playing) const;
    bool IsGoing(const Playing& playing) const;
    Speakers::Tone Tone(const Playing& playing) const;
    void Start(Ref<Sound> sound, float itsVolume, bool isOver);
    void GiveVoice(Playing& playing) const;
    void TakeSpeakers();
    void StopClip();
    void SetPaused(bool isPaused);
    void Mark();
    void ChangeVoices();

    Ref<Sound> clip;
    float volume = 1;
    float pitch = 1;
    bool isMuted = false;
    bool isLooped = false;

    std::vector<Playing> all;
    double markedAt = 0; // real time of the positions
    bool isPaused = false;
};

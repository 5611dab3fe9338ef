#pragma once
#include "engine/scene/Event.h"

class Sound;

// Where all sounds come out. Until it is opened, and where there is no sound device, nothing is heard, and
// the game notices no difference: its sources go by the clock. When headphones are pulled out or plugged in,
// another device takes over within about a second.
class Speakers {
public:
    // False, with a line in the log, where there is no sound device yet.
    static bool Open();
    static void Close();

    // On the present device. What has begun before has no voice on it yet.
    static inline Event<> OnOpened;

    // Silent while the game is in the background.
    static void SetPaused(bool isPaused);

    // Of everything, from 0 to 1.
    static float Volume();
    static void SetVolume(float volume);

private:
    friend class SoundSource;

    struct Tone {
        float volume;
        float pitch;
        bool isLooped;
    };

    // A voice is one sound being heard, as soon as it is decoded. 0 is none, and so is one that has ended.
    static int Play(const Sound& sound, const Tone& tone, double start);
    static void Change(int voice, const Tone& tone);
    static void SetPaused(int voice, bool isPaused);
    static void Stop(int voice);
};

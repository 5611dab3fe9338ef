#pragma once

class Sound;

// Where all sounds come out. Until it is opened, and where there is no sound device, nothing is heard, and
// the game notices no difference: its sources go by the clock.
class Speakers {
public:
    // False, with a line in the log, where there is no sound device.
    static bool Open();
    static void Close();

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
    static int Play(const Sound& sound, const Tone& tone);
    static void Change(int voice, const Tone& tone);
    static void SetPaused(int voice, bool isPaused);
    static void Stop(int voice);
};

#!/usr/bin/python3
"""Makes the game's sounds: all of assets/sounds comes from the tables below.

    tools/sounds.py          makes them all (Debian: python3-numpy, vorbis-tools)
    tools/sounds.py NAME...  makes these

Everything is struck wood, with a little felt and metal: warm, short, never loud.
"""
import pathlib
import subprocess
import sys

import numpy as np

RATE = 32000
FOLDER = pathlib.Path(__file__).parent.parent / "assets" / "sounds"

# --- What can be struck. A body is a list of its tones: (times the pitch, loudness, seconds until it has faded)

WOOD = [(1, 1, 0.10), (2.3, 0.5, 0.05), (4.1, 0.25, 0.025), (6.7, 0.1, 0.012)]
MARIMBA = [(1, 1, 0.35), (3.93, 0.18, 0.1), (9.2, 0.04, 0.03)]
KALIMBA = [(1, 1, 0.8), (2.01, 0.12, 0.4), (5.4, 0.05, 0.06)]
COIN = [(1, 1, 0.18), (1.47, 0.7, 0.14), (2.09, 0.45, 0.1), (2.83, 0.2, 0.06)]


def seconds(length):
    return np.arange(int(length * RATE)) / RATE


def struck(body, pitch, loudness=1.0):
    time = seconds(5 * max(fade for _, _, fade in body))
    tone = sum(part * np.sin(2 * np.pi * pitch * times * time) * np.exp(-time / fade)
               for times, part, fade in body)
    return loudness * tone * np.minimum(1, time / 0.002)


def held(pitch, length, loudness=1.0):
    """A soft tone that swells and goes, for the ground of the music."""
    time = seconds(length)
    tone = sum(part * np.sin(2 * np.pi * pitch * times * time) for times, part in ((1, 1), (2, 0.25), (3, 0.08)))
    return loudness * tone * np.sin(np.pi * time / length) ** 1.5


def brushed(low, high, length, loudness=1.0, swell=0.2):
    """Noise between two pitches: felt, cloth, a tile that slides."""
    time = seconds(length)
    spectrum = np.fft.rfft(np.random.default_rng(len(time)).standard_normal(len(time)))
    pitch = np.fft.rfftfreq(len(time), 1 / RATE)
    noise = np.fft.irfft(spectrum / (1 + (low / np.maximum(pitch, 1)) ** 4) / (1 + (pitch / high) ** 4), len(time))
    shape = np.minimum(1, time / (swell * length + 1e-9)) * (1 - time / length) ** 2
    return loudness * noise / np.abs(noise).max() * shape


def together(parts, length=None):
    """Lays parts (start, samples) over each other. With a length, what rings on past it goes on at the start."""
    if length is None:
        whole = np.zeros(max(int(start * RATE) + len(part) for start, part in parts))
    else:
        whole = np.zeros(int(length * RATE))
    for start, part in parts:
        np.add.at(whole, (int(start * RATE) + np.arange(len(part))) % len(whole), part)
    return whole


def trimmed(sound):
    """Without the end that nobody hears any more."""
    heard = sound[:np.flatnonzero(np.abs(sound) > 0.006 * np.abs(sound).max())[-1] + 1]
    last = min(len(heard), RATE // 50)
    heard[-last:] *= np.linspace(1, 0, last)
    return heard


def in_room(sound, wet=0.12, length=1.1):
    """A small room's echo. It goes round the end, as a loop needs."""
    time = seconds(length)
    echo = np.random.default_rng(7).standard_normal(len(time)) * np.exp(-time * 6 / length)
    echo = np.convolve(echo, np.ones(6) / 6, "same") / np.sqrt((echo ** 2).sum())
    echoed = np.fft.irfft(np.fft.rfft(sound) * np.fft.rfft(echo, len(sound)), len(sound))
    return sound + wet * echoed


# --- Notes

def pitch_of(note):
    """"A4" is 440, "Bb3" and "F#5" work too."""
    steps = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
    half = steps[note[0]] + note.count("#") - note[1:].count("b")
    return 440 * 2 ** ((half - 9 + 12 * (int(note[-1]) - 4)) / 12)


def melody(body, notes, step, loudness=1.0):
    return [(i * step, struck(body, pitch_of(note), loudness)) for i, note in enumerate(notes.split()) if note != "-"]


# --- The sounds

def tile_laid():
    return together([(0, struck(WOOD, 210)), (0, brushed(150, 1400, 0.09, 0.5, 0.02)),
                     (0.012, struck(WOOD, 460, 0.35))])


def tile_drawn():
    return together([(0, brushed(500, 2600, 0.16, 0.35, 0.6)), (0.13, struck(WOOD, 520, 0.55))])


def coins():
    drops = [(0, 2350), (0.07, 2790), (0.12, 2510), (0.2, 3130), (0.26, 2640), (0.36, 2960)]
    return together([(start, struck(COIN, pitch, 0.8 - start)) for start, pitch in drops])


EFFECTS = {  # name: (peak, samples)
    "tile-laid": (0.8, tile_laid),
    "tile-drawn": (0.55, tile_drawn),
    "button": (0.45, lambda: together([(0, struck(WOOD, 640)), (0, brushed(300, 1500, 0.03, 0.2, 0.02))])),
    "coins": (0.4, coins),
    "win": (0.65, lambda: together(melody(MARIMBA, "F4 A4 C5 F5 - A5", 0.11) +
                                   [(0.55, struck(MARIMBA, pitch_of("F4"), 0.7))])),
    "lose": (0.5, lambda: together(melody(MARIMBA, "A4 F4 D4", 0.2))),
    "turn": (0.5, lambda: together(melody(MARIMBA, "C5 F5", 0.12))),
    "tick": (0.35, lambda: struck(WOOD, 980)),
}


# --- The music: four chords of soft ground, a kalimba that walks over them, and a marimba that seldom speaks.

BEAT = 60 / 76
EVENING = [  # a bar each: ground, walk in quavers, marimba in crotchets
    ("F2 C3 A3", "F4 - C5 - A4 - C5 -", "- - - -"),
    ("D2 A2 F3", "D4 - A4 - F4 - C5 -", "- - - -"),
    ("Bb2 F3 D4", "Bb3 - F4 - D4 - A4 -", "- - D5 C5"),
    ("C3 G3 E4", "C4 - G4 - E4 - - -", "- - - -"),
    ("F2 C3 A3", "F4 - A4 - C5 - A4 -", "A4 - - -"),
    ("A2 E3 C4", "A3 - E4 - C5 - G4 -", "- - - -"),
    ("Bb2 F3 D4", "Bb3 - D4 - F4 - D5 -", "- F5 - D5"),
    ("C3 G3 Bb3", "C4 - G4 - Bb4 - - -", "C5 - - -"),
    ("D2 A2 F3", "D4 - F4 - A4 - F4 -", "- - - -"),
    ("G2 D3 Bb3", "G3 - D4 - Bb4 - F4 -", "- - Bb4 A4"),
    ("C3 G3 E4", "C4 - E4 - G4 - D5 -", "G4 - - -"),
    ("F2 C3 A3", "F4 - C5 - - - A4 -", "- - - -"),
    ("Bb2 F3 D4", "Bb3 - F4 - D5 - F4 -", "- - F5 -"),
    ("A2 E3 C4", "A3 - E4 - C5 - E4 -", "E5 - C5 -"),
    ("G2 D3 Bb3", "G3 - D4 - Bb4 - D4 -", "- - - -"),
    ("C3 G3 Bb3", "C4 - G4 - - - - -", "- - - -"),
]


def music(bars):
    parts = []
    for number, (ground, walk, marimba) in enumerate(bars):
        bar = number * 4 * BEAT
        parts += [(bar, held(pitch_of(note), 5 * BEAT, 0.22)) for note in ground.split()]
        parts += [(bar + start, part) for start, part in melody(KALIMBA, walk, BEAT / 2, 0.3)]
        parts += [(bar + start, part) for start, part in melody(MARIMBA, marimba, BEAT, 0.25)]
    return in_room(together(parts, len(bars) * 4 * BEAT))


MUSIC = {"music/evening": (0.5, lambda: music(EVENING))}


def save(name, peak, samples, quality):
    file = FOLDER / (name + ".ogg")
    file.parent.mkdir(parents=True, exist_ok=True)
    raw = (samples * peak / np.abs(samples).max() * 32767).astype("<i2").tobytes()
    subprocess.run(["oggenc", "--quiet", "--raw", "--raw-rate", str(RATE), "--raw-chan", "1", "--serial", "1",
                    "--quality", str(quality), "--output", file, "-"], input=raw, check=True)


def main(names):
    for name, (peak, make) in (EFFECTS | MUSIC).items():
        if names and name not in names:
            continue
        if name in MUSIC:
            save(name, peak, make(), quality=1)
        else:
            save(name, peak, trimmed(make()), quality=3)


if __name__ == "__main__":
    main(sys.argv[1:])

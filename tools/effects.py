#!/usr/bin/python3
"""Makes the game's sound effects, in assets/sounds. Each is a few lines in the table EFFECTS.

    tools/effects.py            makes them all and checks them
    tools/effects.py NAME...    makes and checks these, such as BonePlaced
    tools/effects.py --table    lists them as in assets/sounds/README.md

Debian: python3-numpy, python3-scipy, vorbis-tools.

They are the sounds of the café table: ivory, cloth, walnut, clay chips, paper, a little brass, with a marimba
and a guitar in the corner. Whatever has a pitch keeps to C D E G A, so no effect clashes with another, nor
with music in C, F or G.
"""
import itertools
import pathlib
import re
import subprocess
import sys
from typing import Callable, NamedTuple

import numpy as np
from scipy import signal

RATE = 44100
FOLDER = pathlib.Path(__file__).parent.parent / "assets" / "sounds"

# Set anew for each take of an effect, so that a take always comes out the same.
chance = np.random.default_rng(0)


def near(value, share):
    return value * (1 + share * chance.uniform(-1, 1))


def seconds(length):
    return np.arange(round(length * RATE)) / RATE


# --- What can be struck

class Body(NamedTuple):
    pitch: float    # of its lowest tone, in Hz
    tones: tuple    # each as (times that pitch, loudness)
    loss: float     # what the material takes of each swing; how long a tone rings follows from it
    stilled: float  # seconds until the hand, cloth or string that holds it has stilled any tone
    spread: float = 0.0  # how much two of them differ in pitch


# The tones are those of a free plate twice as long as wide (a tile), a free disc, free bars, a handbell and
# a plucked string.
TILE = Body(2700, ((1, 1), (1.24, 0.8), (2.73, 0.4), (2.78, 0.35), (4.1, 0.15)), 0.015, 0.09, 0.05)
CHIP = Body(2450, ((1, 1), (1.73, 0.6), (2.33, 0.5), (3.91, 0.2), (4.11, 0.15)), 0.02, 0.09, 0.06)
TABLE = Body(210, ((1, 0.5), (1.6, 0.8), (2.3, 1), (3.2, 1), (4.5, 0.9), (6.4, 0.7)), 0.03, 0.16, 0.04)
BOARD = Body(260, ((1, 0.7), (1.7, 1), (2.6, 1), (3.9, 0.9), (5.6, 0.7)), 0.02, 0.2, 0.03)
HINGE = Body(620, ((1, 1), (1.9, 0.8), (2.76, 0.6), (4.3, 0.3)), 0.01, 0.07, 0.03)
PEG = Body(784, ((1, 1), (2.76, 0.6), (5.4, 0.3)), 0.014, 0.1, 0.015)
FLAP = Body(900, ((1, 0.8), (1.55, 1), (2.3, 0.8), (3.4, 0.6), (5.1, 0.3)), 0.02, 0.12, 0.02)
MARIMBA = Body(262, ((1, 1), (4, 0.5), (10, 0.25)), 0.0045, 3)
BELL = Body(523, ((1, 1), (1.002, 0.4), (3, 0.6), (5.7, 0.35), (9, 0.15)), 0.0006, 1.5)
GUITAR = Body(196, tuple((n, abs(np.sin(n * np.pi / 5)) / n) for n in range(1, 12)), 0.002, 2.5)
MUTED_MARIMBA = MARIMBA._replace(stilled=0.16)
MUTED_BELL = BELL._replace(stilled=0.2)


def hit(body, push=0.0006, loudness=1.0, pitch=1.0, note=None):
    """One blow. A hard one pushes for 0.0002 s, felt for 0.003: the longer, the fewer high tones answer.
    A body sounds at the note, or else somewhere near its own times `pitch`."""
    lowest = near(pitch_of(note), 0.002) if note else near(body.pitch * pitch, body.spread)
    tones = [(lowest * times, near(part, 0.4)) for times, part in body.tones if lowest * times < 15000]
    fades = [1 / (tone * body.loss / 2.2 + 1 / body.stilled) for tone, _ in tones]
    time = seconds(max(fades))
    blow = sum(part / (1 + (tone * push) ** 2) * np.sin(2 * np.pi * tone * time) * 10 ** (-3 * time / fade)
               for (tone, part), fade in zip(tones, fades))
    blow *= np.sin(np.pi / 2 * np.minimum(1, time / push)) ** 2
    return near(loudness, 0.1) * blow / np.abs(blow).max()


def many(body, times, push=0.0006, loudness=(1, 1), pitch=(1, 1)):
    """A blow at each of the times. Loudness and pitch go from the first value to the second."""
    return together(*((time, hit(body, push, loud, high)) for time, loud, high in
                      zip(times, np.linspace(*loudness, len(times)), np.linspace(*pitch, len(times)))))


def evenly(count, step):
    return np.arange(count) * step


def slowing(count, length, power=3):
    """When the pegs of a wheel pass that comes to rest after this length."""
    return length * (1 - (1 - np.arange(count) / count) ** (1 / power))


def speeding_and_slowing(count, length):
    return length * np.arccos(1 - 2 * np.arange(1, count) / count) / np.pi


# --- What is not struck

def air(path, length, loudness=1.0, width=0.7, peak=0.4, grains=None):
    """Noise that is `width` octaves wide and moves along a path of pitches: a flight, wind, a hand on cloth.
    It is loudest at `peak` of its length (None: always, and its end meets its beginning). With few grains a
    second it is as rough as paper."""
    time = seconds(length)
    noise = chance.standard_normal(len(time))
    if grains:
        noise *= chance.random(len(time)) < grains / RATE
    spectrum = np.fft.rfft(noise)
    octave = np.log2(np.maximum(np.fft.rfftfreq(len(time), 1 / RATE), 1))
    middle = np.interp(time, np.linspace(0, length, len(path)), np.log2(path))
    moved = sum(np.fft.irfft(spectrum * np.exp(-((octave - band) / 0.25) ** 2), len(time)) *
                np.exp(-((band - middle) / width) ** 2) for band in np.arange(6.5, 14, 0.25))
    if peak:
        at = time / length
        moved *= (at / peak) ** (2 * peak / (1 - peak)) * ((1 - at) / (1 - peak)) ** 2
    return loudness * moved / np.abs(moved).max()


def creak(path, length, loudness=1.0):
    """A dry hinge: it sticks and slips, as often a second as the path says."""
    slips = np.cumsum(np.interp(seconds(length), np.linspace(0, length, len(path)), path)) / RATE
    jerks = np.diff(np.floor(slips), prepend=0) * chance.uniform(0.5, 1, len(slips))
    jerks *= np.sin(np.pi * seconds(length) / length) ** 2
    creaking = signal.fftconvolve(jerks, hit(HINGE, 0.0008))
    return loudness * creaking / np.abs(creaking).max()


# --- Putting together

def together(*parts):
    """Lays parts, each as (start, samples), over each other."""
    whole = np.zeros(max(round(start * RATE) + len(samples) for start, samples in parts))
    for start, samples in parts:
        begin = round(start * RATE)
        whole[begin:begin + len(samples)] += samples
    return whole


def pitch_of(note):
    """"A4" is 440."""
    return 440 * 2 ** (({"C": -9, "D": -7, "E": -5, "G": -2, "A": 0}[note[0]] + 12 * (int(note[1]) - 4)) / 12)


def tune(body, notes, step, loudness=1.0, push=0.0007):
    """"C5 - G4+E5" is a note, a rest and two notes that a hand strikes together, not quite at once."""
    return together(*((place * step + finger * 0.014, hit(body, push, loudness, note=note))
                      for place, chord in enumerate(notes.split()) if chord != "-"
                      for finger, note in enumerate(chord.split("+"))))


def in_room(sound, wet=0.25, length=0.5):
    """A small café's echo."""
    time = seconds(length)
    echo = chance.standard_normal(len(time)) * 10 ** (-3 * time / length) * np.minimum(1, time / 0.01)
    echo = signal.sosfilt(signal.butter(1, (250, 3500), "bandpass", fs=RATE, output="sos"), echo)
    return together((0, sound), (0, wet * signal.fftconvolve(sound, echo / np.sqrt((echo ** 2).sum()))))


# --- What happens more than once

def tile_laid(force=1.0):
    """One edge touches first, then the whole face claps down: on cloth, with the table below."""
    clap = near(0.011, 0.3)
    return together((0, hit(TILE, 0.0008, 0.3 * force)), (clap, hit(TILE, 0.0005, 0.55 * force)),
                    (clap, hit(TABLE, 0.0012, force)), (clap, air((1600, 700), 0.05, 0.25 * force, 1, 0.1)))


def tiles_mixed(length, count, peak):
    """Many tiles pushed over the cloth; they knock against each other, most often at `peak` of the length."""
    times = length * chance.beta(1 + 3 * peak, 4 - 3 * peak, count)
    return together((0, air((700, 1300, 800), length, 0.5, 0.9, peak)),
                    *((time, hit(TILE, 0.0003, chance.uniform(0.15, 0.6), near(1, 0.12))) for time in times),
                    *((time, hit(TABLE, 0.0015, 0.4)) for time in times[::4]))


def ring_of_tiles(loudness, pitch):
    """Its 28 tiles, one after the other, as fast as they appear or go."""
    times = evenly(28, 0.015) + chance.uniform(0, 0.005, 28)
    return together((0, many(TILE, times, 0.0005, loudness, pitch)),
                    (0, many(TABLE, times, 0.0012, np.multiply(loudness, 0.7), np.multiply(pitch, 1.6))))


def chips_stacked(count, length, loudness=1.0):
    """Chips that fall on a stack, faster and faster. Each touches twice."""
    times = length * np.linspace(0, 1, count) ** 0.8
    return together(*((near(time, 0.05) + touch * 0.014,
                       hit(CHIP, 0.0004, loudness * (1 - touch / 2), 1 + touch / 12))
                      for time in times for touch in (0, 1)))


def scratched(*path):
    """One stroke of a coin's edge over a card, with the card on the table under it."""
    return together((0, air(path, near(0.22, 0.1), 1, 0.8, 0.45, grains=3500)),
                    (0, air((900, 1200), 0.2, 0.4, 0.8, 0.45, grains=2000)))


# --- The effects

class Effect(NamedTuple):
    loudness: float            # in LUFS, of its loudest 0.4 s; what sounds often is quiet
    make: Callable
    takes: int = 1             # what sounds often comes in several that differ a little
    loop: float | None = None  # seconds after which it begins again
    lowers_music: bool = False


EFFECTS = {
    # Tiles
    "BonePicked": Effect(-28, takes=4, make=lambda: together(
        (0, air((1200, 2800), 0.05, 0.3, 0.8, 0.6)),
        (0.02, hit(TILE, 0.0005, 0.8, 1.12)), (0.02, hit(PEG, 0.001, 0.6, note="C6")))),
    "BonePlaced": Effect(-26, takes=4, make=tile_laid),
    "BoneRestructed": Effect(-27, takes=3, make=lambda: together(
        (0, air((800, 1500, 900), 0.12, 0.5, 0.8, 0.5)), (0.08, tile_laid(0.8)))),
    "BoneFlyingFromTable": Effect(-28, takes=3, make=lambda: together(
        (0, hit(TILE, 0.0006, 0.5, 1.1)), (0, air((500, 1600), 0.32, 0.6, 0.7, 0.35)))),
    "BoneFlyingFromBoneyard": Effect(-27, takes=3, make=lambda: together(
        (0, hit(TILE, 0.0003, 0.9)), (0.035, hit(TILE, 0.0003, 0.7, 1.1)),
        (0.035, hit(TABLE, 0.0015, 0.5, 1.3)), (0, air((1100, 700, 1400), 0.34, 0.6, 0.7, 0.25)))),
    "BoneOverHalo": Effect(-28, takes=3, make=lambda: together(
        (0, hit(TABLE, 0.003, 0.6, 1.7)), (0, hit(MUTED_BELL, 0.002, 0.25, note="G5")))),
    "BoneUnselected": Effect(-28, takes=3, make=lambda: together(
        (0, air((1800, 900), 0.06, 0.3, 0.8)),
        (0.03, hit(PEG, 0.0012, 0.9, note="E5")), (0.03, hit(TILE, 0.0008, 0.35, 0.92)))),
    "BoneyardArrived": Effect(-22, lambda: together(
        (0, tiles_mixed(0.95, 26, 0.6)), (0.93, hit(TABLE, 0.002, 0.8)), (0.93, hit(TILE, 0.0004, 0.5)))),
    "BoneyardLeave": Effect(-24, lambda: tiles_mixed(0.95, 20, 0.25)),
    "TableClear": Effect(-21, lambda: in_room(tiles_mixed(1.3, 44, 0.35), 0.15)),

    # Turns and points
    "Pass": Effect(-24, takes=3, make=lambda: together(  # who can't play knocks twice
        (0, hit(BOARD, 0.0018, 0.8)), (near(0.15, 0.03), hit(BOARD, 0.0015, 1, 1.03)))),
    "TimerTick": Effect(-28, loop=1, make=lambda: together(
        (0.02, hit(PEG, 0.0008, 1, note="D6")), (0.52, hit(PEG, 0.0008, 0.85, note="A5")))),
    "StarAppear": Effect(-23, lambda: in_room(together(
        (0, tune(BELL, "G5 C6 E6", 0.07, 0.7)), (0, air((2000, 6000), 0.35, 0.12, 0.7, 0.5))))),
    "StarFlies": Effect(-26, lambda: together(
        (0, air((500, 900, 2600), 0.85, 0.8, 0.5, 0.65)), (0.1, tune(BELL, "E6 - G6 - A6", 0.13, 0.1)))),
    "StarArrives": Effect(-24, lambda: in_room(together(
        (0, hit(TILE, 0.0005, 0.4)), (0, tune(BELL, "G6+C6", 0.1, 0.6))))),

    # A round and a match
    "NetworkGameStarted": Effect(-20, lambda: in_room(together(
        (0, tune(MARIMBA, "G4 C5 D5 G5+C4", 0.11, 0.8)), (0.33, tune(BELL, "G5+D6", 0.1, 0.3))))),
    "MatchStart": Effect(-20, lambda: in_room(together(
        (0, 1.3 * tiles_mixed(0.7, 18, 0.4)), (0.7, tile_laid()),
        (0.7, tune(MARIMBA, "C4+G4 - D5+G5", 0.11, 0.5))))),
    "DominoUi": Effect(-19, lowers_music=True, make=lambda: in_room(together(  # whoever won: no feelings
        (0, tile_laid(1.3)), (0.01, hit(BOARD, 0.001, 1, 0.8)),
        (0.02, tune(MARIMBA, "C4+G4 - - G4+D5+G5", 0.07, 0.6)), (0.23, tune(BELL, "D6", 0.1, 0.12))))),
    "RoundBlockUi": Effect(-20, lowers_music=True, make=lambda: in_room(together(  # nobody can go on
        (0, many(BOARD, evenly(2, 0.17), 0.001, (1, 1), (0.8, 0.76))), (0.17, hit(TILE, 0.0003, 0.4)),
        (0.17, tune(MARIMBA, "A4+D5 - - D4+A4", 0.09, 0.55, 0.002))))),
    "WinMatch": Effect(-18, lowers_music=True, make=lambda: in_room(together(
        (0, tune(MARIMBA, "G4 C5 E5 G5 - E5 G5 C6", 0.1, 0.8)),
        (0.3, tune(GUITAR, "C4+G4+C5 - - - C3+G3+C4+E4+G4+C5", 0.1, 0.5)),
        (0.7, tune(BELL, "E6 - G6 - C7", 0.1, 0.3)), (0.8, chips_stacked(6, 0.5, 0.15))), 0.3, 0.8)),
    "VictoryUi": Effect(-18, lowers_music=True, make=lambda: in_room(together(
        (0, tune(MARIMBA, "E5 - G5 A5 - G5 C6", 0.14, 0.7)),
        (0, tune(GUITAR, "C3+G3+E4 - - A3+E4+C5 - - C3+G3+C4+E4+G4", 0.14, 0.6)),
        (0.84, tune(BELL, "C5+G5 - E6 G6", 0.15, 0.3, 0.002))), 0.3, 0.8)),
    "YouLooseUi": Effect(-21, lowers_music=True, make=lambda: in_room(together(
        (0, tune(MARIMBA, "E5 - D5 - C5 - A4", 0.14, 0.9, 0.0015)),
        (0, tune(GUITAR, "A3+E4 - - - - - A3+E4+A4", 0.14, 0.5, 0.0015))), 0.3, 0.8)),
    "FinishTournament": Effect(-18, lowers_music=True, make=lambda: in_room(together(
        (0, tune(MARIMBA, "G4 G4 G4 C5 - - G4 C5 E5 G5 - - E5 G5 C6", 0.1, 0.8)),
        (0.3, tune(GUITAR, "C3+G3+C4+E4 - - - - - A3+E4+A4+C5 - - - - C3+G3+C4+E4+G4+C5", 0.1, 0.5)),
        (0.3, tune(BELL, "C5 - - - - - G5 - - - - C6+E6 - G6 - C7", 0.1, 0.3)),
        (1.5, chips_stacked(9, 0.8, 0.12))), 0.35, 0.9)),

    # Buttons
    "ButtonClick": Effect(-28, takes=3, make=lambda: together(  # a button is a tile that sinks
        (0, hit(TILE, 0.0009, 0.5, 0.9)), (near(0.003, 0.9), hit(PEG, 0.0012, 1, note="E5")),
        (0, air((900, 600), 0.04, 0.2, 0.8, 0.2)))),
    "DisabledButtonClick": Effect(-28, takes=3, make=lambda: together(
        (0, hit(TABLE, 0.004, 1, 1.1)), (0, air((500, 350), 0.06, 0.3, 0.7, 0.15)))),
    "TabClick": Effect(-28, takes=3, make=lambda: together(
        (0, air((2500, 4000), 0.045, 0.6, 0.8, 0.4, 9000)), (0.02, hit(PEG, 0.001, 1, note="C6")))),
    "FilterClick": Effect(-28, takes=4, make=lambda: hit(CHIP, 0.0005)),
    "SwitchOnSound": Effect(-26, lambda: together(
        (0, hit(PEG, 0.0012, 0.6, note="G5")), (0.06, hit(PEG, 0.0008, 1, note="D6")))),
    "SwitchOffSound": Effect(-26, lambda: together(
        (0, hit(PEG, 0.0008, 0.7, note="D6")), (0.06, hit(PEG, 0.0014, 1, note="G5")))),
    "GameChatOpenClose": Effect(-26, lambda: together(
        (0, air((1000, 3000), 0.1, 0.5, 0.8, 0.5, 7000)), (0.05, hit(MUTED_MARIMBA, 0.001, 0.8, note="G5")))),
    "GameSendMessage": Effect(-25, lambda: together(
        (0, hit(MUTED_MARIMBA, 0.001, 0.6, note="D5")), (0.05, hit(MUTED_MARIMBA, 0.0007, 0.8, note="A5")))),
    "TutorialPageChange": Effect(-24, lambda: together(
        (0, air((1200, 2500, 5000, 2000), 0.28, 1, 0.8, 0.55, 6000)),
        (0.24, air((900, 500), 0.07, 0.6, 0.8, 0.15)))),
    "AvatarChanged": Effect(-23, lambda: in_room(together(
        (0, air((1500, 5000, 2500), 0.2, 0.5, 0.7, 0.5, 5000)), (0.15, tune(MARIMBA, "E5 G5", 0.07, 0.7))))),
    "ApplyItem": Effect(-23, lambda: in_room(together(
        (0, tile_laid()), (0.07, tune(MARIMBA, "G4+D5 G5", 0.09, 0.6))))),

    # What opens or arrives
    "MainMenuBlockShow": Effect(-25, lambda: together(
        (0, air((600, 1600), 0.22, 0.7, 0.8, 0.6)), (0.18, hit(TABLE, 0.002, 0.7, 1.3)),
        (0.18, hit(TILE, 0.0009, 0.25)))),
    "NotificationDialog": Effect(-23, lambda: in_room(together(
        (0, air((1200, 2500), 0.12, 0.2, 0.8, 0.5)), (0.03, tune(MARIMBA, "C5 G5", 0.1, 0.8, 0.0012))))),
    "MessageDialog": Effect(-23, lambda: in_room(together(
        (0, air((2500, 4500, 3000), 0.16, 0.3, 0.7, 0.4, 5000)),
        (0.05, tune(BELL, "A5 - E5", 0.07, 0.5, 0.001))))),
    "ErrorDialog": Effect(-22, lambda: in_room(together(
        (0, many(BOARD, evenly(2, 0.16), 0.002, (0.5, 0.5))),
        (0, tune(MUTED_MARIMBA, "E4+A4 - E4+A4", 0.08, 0.8, 0.002))))),
    "BuyDialog": Effect(-22, lambda: in_room(together(
        (0, chips_stacked(3, 0.12, 0.7)), (0.1, tune(MARIMBA, "E5 A5", 0.09, 0.6))))),
    "ChallengeFriendNotification": Effect(-20, lambda: in_room(together(  # a knock at the door, then the bell
        (0, many(BOARD, evenly(3, 0.11), 0.0015, (1.3, 1.7))),
        (0.4, tune(BELL, "G5 - E5 - G5", 0.08, 0.5))))),
    "Collect": Effect(-21, lambda: in_room(together(
        (0, chips_stacked(9, 0.75, 0.8)), (0.7, tune(MARIMBA, "G5 C6", 0.08, 0.25))), 0.15)),

    # Any small game
    "MiniGameWin": Effect(-20, lambda: in_room(together(
        (0, tune(MARIMBA, "C5 E5 G5 C6+E5", 0.08, 0.8)), (0.24, tune(BELL, "E6+G6", 0.1, 0.25))))),
    "MiniGameLose": Effect(-22, lambda: in_room(tune(MARIMBA, "G5 - E5 - D5+A4", 0.08, 0.8, 0.0015))),

    # The wheels. A leather flap runs over their pegs: WheelPeg is one, SpinwheelRotating a fast wheel.
    "OpenSpinwheel": Effect(-22, lambda: in_room(together(
        (0, creak((70, 130, 90), 0.35, 0.25)), (0.3, many(FLAP, evenly(3, 0.07), 0.0005, (0.6, 1))),
        (0.5, tune(BELL, "G5", 0.1, 0.3))))),
    "SpinwheelStartRot": Effect(-22, lambda: together(
        (0, hit(TABLE, 0.002, 0.8)), (0, creak((60, 150), 0.3, 0.2)),
        (0, air((350, 800, 1600), 0.9, 0.7, 0.7, 0.35)))),
    "SpinwheelRotating": Effect(-26, loop=0.36, make=lambda: together(
        (0, air((600, 600), 0.36, 0.1, 0.7, None)), (0.02, many(FLAP, evenly(6, 0.06), 0.0005)))),
    "WheelPeg": Effect(-28, takes=4, make=lambda: hit(FLAP, 0.0005)),
    "SpinwheelEndRot": Effect(-24, lambda: together(
        (0, many(FLAP, slowing(7, 1.5, 2), 0.0005, (0.6, 1), (1.02, 0.98))), (1.3, hit(TABLE, 0.003, 0.5)))),
    "SpinwheelSixSidesStartRot": Effect(-22, lambda: together(  # a whole spin: six seconds, six pegs a turn
        (0, air((300, 1300, 900, 600, 400), 3.5, 0.35, 0.7, 0.12)),
        (0.02, many(FLAP, slowing(28, 6), 0.0005, (0.8, 1), (1.03, 0.97))))),

    # Higher or lower: a ring of tiles
    "HiLoBoneShow": Effect(-25, takes=3, make=lambda: together(
        (0, air((900, 2200), 0.09, 0.4, 0.8, 0.6)), (0.07, tile_laid(0.8)))),
    "HiloBoneFlying": Effect(-27, lambda: air((500, 1700, 900), 0.5, 1, 0.6, 0.45)),
    "HiloCircleShow": Effect(-24, lambda: ring_of_tiles((0.3, 1), (0.8, 1.1))),
    "HiloCircleSpin": Effect(-24, lambda: together(
        (0, air((250, 700, 1100, 700, 250), 4.8, 0.8, 0.6, 0.5)),
        (0, many(TILE, speeding_and_slowing(84, 4.8), 0.0008, (0.35, 0.35), (0.9, 0.9))))),
    "HiloCircleStop": Effect(-24, lambda: together(
        (0, hit(PEG, 0.001, 0.8, note="G5")), (0.05, tile_laid()))),
    "HiloCircleHiglited": Effect(-24, lambda: in_room(together(
        (0, air((600, 2500), 0.35, 0.35, 0.6, 0.7)), (0.2, tune(BELL, "D6+A5", 0.1, 0.4, 0.0015))))),
    "HiLoCircleUp": Effect(-25, lambda: together(
        (0, tile_laid()), (0.01, hit(MUTED_MARIMBA, 0.001, 0.8, note="G5")))),
    "HiLoAfterRolling": Effect(-25, lambda: ring_of_tiles((0.9, 0.3), (0.95, 0.75))),
    "HiLoCircleClose": Effect(-24, lambda: together(
        (0, ring_of_tiles((0.4, 0.9), (1.1, 0.75))), (0.43, hit(TABLE, 0.002, 0.9)))),
    "HiLoMoneyEnabled": Effect(-21, lambda: in_room(together(
        (0.08, chips_stacked(5, 0.3, 0.7)), (0.35, tune(BELL, "G5 C6 G6", 0.08, 0.35))))),

    # The scratch card
    "ScratcherNewTicket": Effect(-23, lambda: together(
        (0, air((1500, 3500, 5000), 0.4, 0.8, 0.7, 0.7, 5000)), (0.36, hit(TABLE, 0.003, 0.6, 1.4)),
        (0.36, air((3000, 1500), 0.1, 0.5, 0.9, 0.1)))),
    "ScratcherStartGame": Effect(-23, lambda: together(
        (0, air((3500, 2000), 0.16, 0.6, 0.8, 0.4, 6000)), (0.12, hit(TABLE, 0.0025, 0.8, 1.3)),
        (0.18, tune(MARIMBA, "D5 G5", 0.07, 0.6)))),
    "Scratch1": Effect(-25, lambda: scratched(2400, 4400)),
    "Scratch2": Effect(-25, lambda: scratched(4400, 2400)),
    "Scratch3": Effect(-25, lambda: scratched(2800, 4800, 3200)),
    "Scratch4": Effect(-25, lambda: scratched(3800, 2200, 3600)),
    "ScratcherFieldAvailable": Effect(-25, lambda: together(
        (0, air((3000, 5000), 0.08, 0.4, 0.7, 0.4, 6000)),
        (0.04, hit(MUTED_MARIMBA, 0.0007, 0.5, note="A5")))),
    "ScratcherWin": Effect(-19, lambda: in_room(together(
        (0, tune(BELL, "G5 A5 C6 D6 E6 G6", 0.075, 0.6)), (0.45, tune(MARIMBA, "C5+E5+G5 - C6", 0.1, 0.6)),
        (0.5, chips_stacked(5, 0.35, 0.2))))),
    "ScratcherLose": Effect(-22, lambda: in_room(together(
        (0, air((2500, 1500, 900), 0.4, 0.4, 0.9, 0.25, 2500)),
        (0.1, tune(MARIMBA, "D5 - A4", 0.09, 0.7, 0.002))))),

    # The signboard at the first start
    "Wind": Effect(-26, lambda: together(
        (0, air((400, 640, 470, 930, 560, 750, 400), 8.5, 1, 0.45)),
        (0.8, air((900, 1700, 1000, 1900, 900), 6, 0.25, 0.35, 0.5)))),
    "SwingShot": Effect(-24, loop=2.6, make=lambda: together(
        (0.25, creak((45, 90, 60), 0.8, 0.8)), (1.2, hit(PEG, 0.002, 0.25, 0.75)),
        (1.45, creak((60, 110, 50), 0.75, 0.65)), (2.35, hit(PEG, 0.002, 0.2, 0.75)))),
}


def files_of(name):
    """"HiLoBoneShow" is hi-lo-bone-show.ogg; several takes are hi-lo-bone-show-1.ogg and so on."""
    base = re.sub(r"(?<=[a-z])(?=[A-Z0-9])", "-", name).lower()
    takes = EFFECTS[name].takes
    return [f"{base}.ogg"] if takes == 1 else [f"{base}-{take + 1}.ogg" for take in range(takes)]


# --- Into files

def loudness(sound):
    """In LUFS, of the loudest 0.4 s (ITU-R BS.1770)."""
    treble = ((1.53084, -2.65098, 1.16907), (1, -1.66366, 0.71260))  # its two filters, for 44.1 kHz
    bass = ((1, -2, 1), (1, -1.98917, 0.98920))
    window = RATE * 2 // 5
    power = np.cumsum(signal.lfilter(*bass, signal.lfilter(*treble, np.pad(sound, window))) ** 2)
    return -0.691 + 10 * np.log10((power[window:] - power[:-window]).max() / window)


def peak(sound):
    """In dB, between the samples too."""
    return 20 * np.log10(np.abs(signal.resample_poly(sound, 4, 1)).max())


def in_band(sound):
    """Without what a phone can't play and only tires its speaker."""
    sound = signal.sosfilt(signal.butter(4, 115, "highpass", fs=RATE, output="sos"), sound)
    return signal.sosfilt(signal.butter(4, 11500, fs=RATE, output="sos"), sound)


def looped(sound, length):
    """What rings on past the end goes on at the beginning."""
    length = round(length * RATE)
    once = np.pad(sound, (0, -len(sound) % length)).reshape(-1, length).sum(axis=0)
    return in_band(np.tile(once, 3))[-length:]


def trimmed(sound):
    """Without the end that nobody hears any more; what is left goes softly."""
    sound = sound[:np.flatnonzero(np.abs(sound) > 0.002 * np.abs(sound).max())[-1] + 1]
    fade = min(len(sound) // 4, RATE // 8)
    sound[-fade:] *= np.cos(np.linspace(0, np.pi / 2, fade)) ** 2
    return np.pad(sound, (RATE // 300, RATE // 100))  # room for what coding smears


def save(name):
    global chance
    effect = EFFECTS[name]
    for take, file in enumerate(files_of(name)):
        chance = np.random.default_rng([take, *name.encode()])
        sound = looped(effect.make(), effect.loop) if effect.loop else trimmed(in_band(effect.make()))
        sound *= 10 ** (min(effect.loudness - loudness(sound), -3 - peak(sound)) / 20)
        subprocess.run(["oggenc", "--quiet", "--raw", "--raw-rate", str(RATE), "--raw-chan", "1",
                        "--serial", "1", "--quality", "3", "--output", FOLDER / file, "-"],
                       input=(sound * 32767).astype("<i2").tobytes(), check=True)


# --- Checks, of what is in the files

PHONE = signal.butter(2, 500, "highpass", fs=RATE, output="sos")  # roughly what its speaker leaves over

# How much of each swing real bone, walnut, maple, rosewood and brass take, at least and at most. The values
# are published ones, save the most for bone, which is a guess.
REAL_LOSSES = [(TILE, 0.01, 0.03), (TABLE, 0.02, 0.04), (PEG, 0.014, 0.028), (MARIMBA, 0.0036, 0.0054),
               (BELL, 0.0002, 0.001)]

TOLD_APART = [  # each pair means different things to a player
    ("BonePicked", "BonePlaced"), ("ButtonClick", "DisabledButtonClick"), ("SwitchOnSound", "SwitchOffSound"),
    ("WinMatch", "DominoUi"), ("DominoUi", "RoundBlockUi"), ("VictoryUi", "YouLooseUi"),
    ("MiniGameWin", "MiniGameLose"), ("ScratcherWin", "ScratcherLose"), ("NotificationDialog", "ErrorDialog"),
]


def heard(file):
    decoded = subprocess.run(["oggdec", "--quiet", "--raw", "--output", "-", FOLDER / file],
                             capture_output=True, check=True)
    return np.frombuffer(decoded.stdout, "<i2") / 32768


def share(sound, low, high):
    """How much of a sound lies between two pitches, in dB."""
    power = np.abs(np.fft.rfft(sound)) ** 2
    pitch = np.fft.rfftfreq(len(sound), 1 / RATE)
    return 10 * np.log10(power[(pitch >= low) & (pitch < high)].sum() / power.sum() + 1e-12)


def seam(sound):
    """How much louder the treble is where a loop begins again than it ever is elsewhere, in dB."""
    treble = signal.butter(4, 6000, "highpass", fs=RATE, output="sos")
    treble = np.abs(signal.sosfilt(treble, np.tile(sound, 2)))
    around = slice(len(sound) - 20, len(sound) + 60)
    return 20 * np.log10(treble[around].max() / treble[len(sound) // 4:len(sound) * 3 // 4].max() + 1e-9)


def difference(one, other):
    """Of the first 0.8 s, in dB: how far apart they are on average where either is heard."""
    def picture(sound):
        sound = np.pad(sound, (0, RATE))[:RATE * 4 // 5]
        pitch, _, power = signal.spectrogram(sound, RATE, nperseg=1024, noverlap=1024 - RATE // 100)
        edges = np.searchsorted(pitch, np.geomspace(150, 12000, 25))
        bands = np.add.reduceat(power, np.unique(edges))
        return np.maximum(10 * np.log10(bands / bands.max() + 1e-9), -45)
    one, other = picture(one), picture(other)
    return np.abs(one - other)[np.maximum(one, other) > -30].mean()


def ring(sound):
    """Seconds until it is 60 dB quieter."""
    left = np.cumsum(sound[::-1] ** 2)[::-1]
    return 3 * (np.argmax(left < left[0] / 300) - np.argmax(left < left[0] / 3)) / RATE


def rings_as_real(body, least, most):
    """Held by nothing, that is."""
    lasts = ring(hit(body._replace(stilled=99, tones=((1, 1),), spread=0)))
    return 0.95 * 2.2 / (body.pitch * most) < lasts < 1.05 * 2.2 / (body.pitch * least)


def faults(effect, sound):
    measures = [  # what, how much, at least, at most
        ("loudness", loudness(sound), effect.loudness - 1, effect.loudness + 1),
        ("peak", peak(sound), -30, -2),
        ("share below 90 Hz", share(sound, 0, 90), -120, -30),
        ("share above 12 kHz", share(sound, 12000, RATE), -120, -25),
        ("loss on a phone", loudness(sound) - loudness(signal.sosfilt(PHONE, sound)), -1, 7),
    ]
    if effect.loop:
        measures += [("length", len(sound) / RATE, effect.loop, effect.loop), ("seam", seam(sound), -200, -6)]
    else:
        measures += [("click at either end", max(abs(sound[0]), abs(sound[-1])), 0, 0.002)]
    return [f"{what} {value:.4g}" for what, value, least, most in measures if not least <= value <= most]


def check(names):
    """Says what is wrong. True if nothing is."""
    sounds = {name: [heard(file) for file in files_of(name)] for name in names}
    found = [f"{file}: {fault}" for name in names for file, sound in zip(files_of(name), sounds[name])
             for fault in faults(EFFECTS[name], sound)]
    found += [f"{body} rings too long or too short" for body, *losses in REAL_LOSSES
              if not rings_as_real(body, *losses)]
    for name in names:
        for one, other in itertools.combinations(sounds[name], 2):
            if not 1 < difference(one, other) < 7:
                found.append(f"{name}: two takes differ by {difference(one, other):.1f} dB")
    for one, other in TOLD_APART:
        if one in sounds and other in sounds and difference(sounds[one][0], sounds[other][0]) < 10:
            found.append(f"{one} and {other} are too much alike")
    size = sum(file.stat().st_size for file in FOLDER.glob("*.ogg"))
    if size > 1_500_000:
        found.append(f"all together take {size} bytes")
    print("\n".join(found) or f"{len(names)} effects are as they should be")
    return not found


def table():
    print("| effect | file | seconds | loops | lowers the music |\n|---|---|---|---|---|")
    for name, effect in EFFECTS.items():
        files = files_of(name)
        takes = f"{files[0]} to {effect.takes}" if effect.takes > 1 else files[0]
        length = max(len(heard(file)) for file in files) / RATE
        loops, lowers = "yes" * bool(effect.loop), "yes" * effect.lowers_music
        print(f"| {name} | {takes} | {length:.2f} | {loops} | {lowers} |")


def main(arguments):
    if arguments == ["--table"]:
        return table()
    names = arguments or list(EFFECTS)
    for name in names:
        save(name)
    sys.exit(not check(names))


if __name__ == "__main__":
    main(sys.argv[1:])

#!/usr/bin/python3
"""The band of Pipwright: it plays the music of all fifteen rooms, an Ogg file for each in assets/sounds/music.

    tools/band.py                      every track
    tools/band.py hawaii the-vault     only these

Debian: fluidsynth, musescore-general-soundfont, vorbis-tools, ffmpeg, python3-numpy, python3-scipy.

To add a track, copy a neighbour in TRACKS, change it and run the band with its name. The band lays out the chords,
balances the players, closes the loop and checks what it played: it names every fault, or says "fine".
"""
import math
import random
import re
import struct
import subprocess
import sys
import tempfile
from dataclasses import dataclass
from itertools import combinations
from multiprocessing import Pool
from pathlib import Path

import numpy
from scipy import fft

SOUNDFONT = "/usr/share/sounds/sf3/MuseScore_General_Full.sf3"
FOLDER = Path(__file__).resolve().parent.parent / "assets" / "sounds" / "music"
RATE = 44100
LOUDNESS = -20          # LUFS, all tracks alike
LARGEST = 900_000       # bytes a file


# ---------------------------------------------------------------- the instruments


@dataclass
class Sound:
    """An instrument of the soundfont and what it can do."""
    bank: int
    program: int
    range: str           # lowest and highest note that sound natural
    held: bool = False   # blown, bowed or a pad: swells, and sings on long notes
    rings: bool = False  # plucked or struck: chord notes ring on until the chord changes
    strum: float = 0.0   # seconds from one string of a chord to the next
    soft: int = 9000     # above this many hertz it gets quieter
    early: float = 0.0   # seconds that it begins before the beat, as it speaks slowly


SOUNDS = {
    "piano":           Sound(0, 0, "A1 C6", rings=True, strum=.006),
    "rhodes":          Sound(0, 4, "C2 C6", rings=True, strum=.005, soft=6000),
    "harpsichord":     Sound(0, 6, "F2 F5", rings=True, strum=.012, soft=5000),
    "celesta":         Sound(0, 8, "C4 C7", rings=True),
    "vibraphone":      Sound(0, 11, "F3 F6", rings=True),
    "marimba":         Sound(0, 12, "C3 C6"),
    "santur":          Sound(0, 15, "C3 C6", rings=True, strum=.02, soft=5500),
    "organ":           Sound(0, 16, "C3 C6", held=True, soft=4500),
    "accordion":       Sound(8, 21, "F3 E6", held=True, soft=4500),
    "nylon guitar":    Sound(0, 24, "E2 A5", rings=True, strum=.014),
    "steel guitar":    Sound(0, 25, "E2 A5", rings=True, strum=.012, soft=6500),
    "jazz guitar":     Sound(0, 26, "E2 C6", strum=.01, soft=1000),
    "electric guitar": Sound(8, 28, "E2 C6", strum=.01, soft=1200),
    "muted guitar":    Sound(0, 28, "E2 A5", strum=.01, soft=3500),
    "ukulele":         Sound(8, 24, "G3 A5", strum=.016),
    "lap steel":       Sound(8, 26, "E3 C6", soft=1200),
    "upright bass":    Sound(0, 32, "E1 G3", soft=3500),
    "finger bass":     Sound(0, 33, "E1 G3", soft=2500),
    "fretless bass":   Sound(0, 35, "E1 G3", soft=3000),
    "synth bass":      Sound(0, 39, "E1 G3", soft=1800),
    "violin":          Sound(0, 40, "G3 C6", held=True, soft=2500, early=.03),
    "cello":           Sound(0, 42, "C2 G4", held=True, soft=5000, early=.1),
    "pizzicato":       Sound(0, 45, "C2 C6"),
    "harp":            Sound(0, 46, "C2 C6", rings=True, strum=.03),
    "strings":         Sound(0, 49, "C2 A5", held=True, soft=5000, early=.12),
    "choir":           Sound(0, 53, "C3 C5", held=True, soft=4000),
    "horns":           Sound(0, 60, "F2 D5", held=True, soft=3000),
    "bassoon":         Sound(0, 70, "C2 C5", held=True, soft=4500),
    "clarinet":        Sound(0, 71, "D3 C6", held=True, soft=1500),
    "flute":           Sound(0, 73, "C4 C6", held=True, soft=6000),
    "recorder":        Sound(0, 74, "C4 C6", held=True, soft=6000),
    "pan flute":       Sound(0, 75, "C4 C6", held=True, soft=5500),
    "ocarina":         Sound(0, 79, "C4 C6", held=True),
    "synth lead":      Sound(0, 81, "C3 C6", held=True, soft=900),
    "polysynth":       Sound(0, 90, "C3 C6", held=True, soft=1300),
    "warm pad":        Sound(0, 89, "C2 C6", held=True, soft=4000, early=.25),
    "halo pad":        Sound(0, 94, "C3 C6", held=True, soft=4000, early=.12),
    "crystal":         Sound(0, 98, "C3 C6", soft=6000),
    "kalimba":         Sound(0, 108, "C3 C6"),
    "room kit":        Sound(128, 8, ""),
    "soft machine":    Sound(128, 25, "", soft=6500),
    "jazz kit":        Sound(128, 32, ""),
    "brushes":         Sound(128, 40, ""),
}

# The drums' MIDI notes, and how much harder or softer than others to hit them, as some are louder by nature.
DRUMS = {
    "kick": (36, 0), "snare": (38, 0), "clap": (39, -24), "rim": (37, -20), "swirl": (40, 4),
    "hat": (42, 16), "pedal": (44, 16), "ride": (51, -4), "shaker": (70, -22), "tambourine": (54, -38),
    "high bongo": (60, -14), "low conga": (64, -2), "woodblock": (76, -28), "low woodblock": (77, -28),
    "muted triangle": (80, -34),
}

# A room's echo: how long it lasts (seconds), how loud it is against the players (dB).
HALLS = {"café": (1.1, -14), "club": (1.4, -14), "chamber": (2.0, -12), "hall": (2.8, -11), "cave": (3.6, -9)}


# ---------------------------------------------------------------- how a track is written


@dataclass
class Player:
    """One member of the band."""
    job: str                   # lead, chords, riff, bass or drums
    sound: str
    pattern: object = ""       # its rhythm; the drums have one for each drum
    level: float = 0           # its loudness in dB, against the others
    pan: float = 0             # -1 is left, 1 is right
    plays: str = ""            # the sections it plays in; without it, all
    voices: int = 4            # notes of a chord
    span: str = "D3 A4"        # where its chords lie
    octave: int = 0            # how far above a double bass a bass plays
    double: bool = False       # a lead with a second voice below
    slide: float = 0           # a lead that glides into long notes, from so many semitones below


def lead(sound, level=-2, **more):
    return Player("lead", sound, "", level, **more)


def chords(sound, pattern, level=-7, **more):
    return Player("chords", sound, pattern, level, **more)


def riff(sound, pattern, level=-12, **more):
    return Player("riff", sound, pattern, level, **more)


def bass(sound, pattern, level=-6, **more):
    return Player("bass", sound, pattern, level, **more)


def drums(sound, level=-13, plays="", pan=0, **patterns):
    return Player("drums", sound, {drum.replace("_", " "): p for drum, p in patterns.items()}, level, pan, plays)


@dataclass
class Track:
    name: str
    key: str
    tempo: float               # beats a minute
    form: str                  # the sections in order
    chords: dict
    melody: dict
    band: list
    beats: int = 4             # in a bar
    swing: float = .5          # where the second half of a pair begins: .5 is straight, .67 a shuffle
    pair: float = 1            # the length of a swung pair in beats
    hall: str = "café"


# ---------------------------------------------------------------- the music
#
# chords    | parts the bars. The chords of a bar share it equally; QUALITIES lists the kinds. @A repeats
#           section A, @A:1-6 only its bars 1 to 6; the same goes for melodies.
# melody    C5:1.5 lasts one and a half beats, and so do the notes after it until another length; r rests.
# patterns  A word is a bar, its signs share it equally; - holds, . rests. When the words end, they start again.
#   chords  x strikes, X louder, o softer, u with an upstroke; 1 to 9 plucks single notes from below; = holds the
#           chord through and moves only the voices that must.
#   bass    1 3 5 6 are steps of the chord, 8 is the root's octave, a leads to the next root.
#   riff    5 and 6: the root with that step above it.
#   drums   x, X, o as above.


TRACKS = [
    # Every phrase begins with the note on which the one before ended, struck twice: as tiles are laid.
    Track(
        "zozudo-ruvizi", "F major", tempo=92, swing=.53, form="A A' B A''",
        chords={
            "A":   "Fmaj9 | Bbm6 | Fmaj9 | Am7b5 D7b9 | Gm9 | C13 | Fmaj7 Dm7 | Gm7 C7",
            "A'":  "@A:1-6 | Fmaj7 Bbm6 | F69",
            "B":   "Dm9 | G9 | Cmaj9 | A7b9 | Dm9 | G9 | Gm9 | C9sus C7b9",
            "A''": "@A':1-7 | F69 C9sus",
        },
        melody={
            "A": """r:.5 C5 C5 A4:1 C5:.5 E5:1 | Db5:2 r:1 Db5:.5 Db5 | C5:1.5 A4:.5 G4:1 A4 |
                    C5:1 A4:.5 F#4:1 r:.5 F#4 F#4 | G4:1.5 Bb4:.5 D5:1 F5 | E5:2 r:1 E5:.5 E5 |
                    F5:1 E5:.5 C5:1.5 A4:1 | Bb4:1 G4:.5 C5:1.5 r:1""",
            "A'": "@A:1-6 | F5:1 C5 Db5 Bb4 | A4:2.5 r:1.5",
            "B": """r:.5 A4 A4 F4:1 A4:.5 C5:1 | B4:2 r:1 B4:.5 B4 | C5:1.5 G4:.5 E4:1 G4 |
                    Bb4:1 A4:.5 C#5:1 r:.5 C#5 C#5 | D5:1.5 F5:.5 E5:1 D5 | B4:2 r:1 B4:.5 B4 |
                    Bb4:1.5 D5:.5 F5:1 D5 | C5:2.5 r:1.5""",
            "A''": "@A'",
        },
        band=[
            lead("vibraphone", plays="A A' A''", pan=.1),
            lead("clarinet", plays="B", pan=-.1),
            chords("clarinet", "=", plays="A''", voices=1, span="D3 D4", level=-10, pan=-.15),
            chords("nylon guitar", "x--x--x- o-x--x-- x--x--x- o-x--xo-", span="C3 G4", pan=-.3, level=-6),
            chords("piano", "........ ...o--.. ........ .o--.o--", plays="A' B A''", voices=3, span="F3 C5",
                   level=-12, pan=.35),
            chords("strings", "=", plays="B A''", voices=3, span="A3 E5", level=-15),
            bass("upright bass", "1--51--5 1--51--a"),
            drums("brushes", swirl="o.x.o.x.", rim="..x..... ..x..x..", level=-14),
            drums("brushes", shaker="oxoxoxox", plays="A' B A''", level=-19, pan=.3),
        ]),
    Track(
        "rock-n-roll", "A blues", tempo=116, swing=.64, form="A A' B A' C",
        chords={
            "A":  "A6 | A6 | D9 | A6 | E7 | D9 | A6 D9 | A6 E7",
            "A'": "@A:1-7 | A6",
            "B":  "D9 | D9 | A6 | A6 | B9 | B9 | E9 | E9",
            "C":  "A6 | D9 | A6 | A6 | D9 | D9 | A6 | E7",
        },
        melody={
            "A": """r:1 E4:.5 F#4 A4:1 C#5 | B4:.5 A4:1.5 r:2 | r:1 F#4:.5 A4 C5:1 A4 | C#5:1.5 A4:.5 r:2 |
                    r:1 E4:.5 G#4 B4:1 D5 | C5:1 A4:.5 F#4:1.5 r:1 | E4:1 A4 C5:.5 A4 F#4:1 | E4:2 r""",
            "A'": "@A:1-6 | C#5:1 B4:.5 A4 F#4:1 E4 | A4:2 r",
            "B": """r:.5 A4 D5:1 C5:.5 A4 F#4:1 | r:.5 A4 C5:1 A4 r | r:.5 A4 C#5:1 B4:.5 A4 F#4:1 |
                    r:.5 F#4 A4:1 E4 r | r:.5 B4 D#5:1 C#5:.5 B4 A4:1 | F#4:1 A4:.5 B4:1.5 r:1 |
                    r:.5 B4 E5:1 D5:.5 B4 G#4:1 | B4:1 G#4:.5 E4:1.5 r:1""",
            "C": """E5:1 C#5:.5 A4 r:2 | r:1 C5:.5 A4 F#4:1 r | E5:1 C#5:.5 A4 r:2 | r:4 | F#5:1 D5:.5 C5 r:2 |
                    r:1 C5:.5 A4 F#4:1 r | E5:1 C#5:.5 B4 A4:1 r | B4:1 G#4 E4 r""",
        },
        band=[
            lead("electric guitar", plays="A A'", pan=.1, double=True),
            lead("piano", plays="B C", level=-3, pan=-.15, double=True),
            riff("muted guitar", "55665566", pan=-.35),
            chords("piano", "..x...x. ..x..x..", plays="A A'", voices=3, span="A3 F#5", level=-11, pan=.35),
            chords("organ", "=", plays="B C", voices=3, span="A3 E5", level=-15, pan=.2),
            bass("upright bass", "1356 8653"),
            drums("brushes", snare="..x...x.", hat="x.o.x.o.", level=-14),
        ]),
    Track(
        "sports-bar", "G mixolydian", tempo=98, swing=.57, pair=.5, form="A A' B A'",
        chords={
            "A":  "G6 | F6 | C69 | G6 | G6 | F6 | C69 | D9sus",
            "A'": "@A:1-7 | G6",
            "B":  "Em7 | C69 | G6 | D7 | Em7 | C69 | Am7 | D9sus",
        },
        melody={
            "A": """r:.5 D4 G4 A4 B4:1 A4:.5 G4 | A4:1.5 F4:.5 r:2 | r:.5 E4 G4 A4 C5:1 A4:.5 G4 |
                    B4:1.5 G4:.5 r:2 | r:.5 D4 G4 A4 B4:1 D5 | C5:1.5 A4:.5 r:2 |
                    r:.5 G4 A4 C5 D5:1 C5:.5 A4 | A4:1.5 r:2.5""",
            "A'": "@A:1-6 | r:.5 G4 A4 C5 E5:1 D5:.5 C5 | D5:.5 B4 G4:1.5 r",
            "B": """B4:1.5 G4:.5 E4:1 G4 | A4:1 G4:.5 E4:1.5 r:1 | B4:1.5 G4:.5 D4:1 G4 | A4:2 r |
                    B4:1.5 D5:.5 E5:1 D5 | C5:1 A4:.5 G4:1.5 r:1 | C5:1.5 A4:.5 E4:1 G4 | A4:2.5 r:1.5""",
        },
        band=[
            lead("jazz guitar", pan=.1),
            chords("organ", "x---..x- ..x---o-", span="G3 D5", voices=3, level=-8, pan=-.25),
            chords("muted guitar", "..o...o...o...oo", span="G3 E5", voices=3, level=-14, pan=.4),
            bass("finger bass", "1..1..5.8...5.a. 1..1..5.1.5...a."),
            drums("room kit", kick="x.....x...x.....", rim="....x.......x...", hat="o.x.o.x.o.x.o.xo",
                  clap="................ ............o...", level=-12),
        ]),
    Track(
        "night-club", "C minor", tempo=114, hall="club", form="A A' B A' C",
        chords={
            "A":  "Cm9 | Cm9 | Abmaj9 | Abmaj9 | Fm9 | Fm9 | Gm7 | Gm7",
            "A'": "@A",
            "B":  "Ebmaj9 | Ebmaj9 | Bb69 | Bb69 | Fm9 | Fm9 | Gm7 | Gm7",
            "C":  "Fm9 | Fm9 | Abmaj9 | Abmaj9 | Cm9 | Cm9 | Gm7 | Gm7",
        },
        melody={
            "A": """G4:.5 Bb4 r C5 r G4 Bb4 r | D5 r C5 Bb4:1 r:1.5 | G4:.5 Bb4 r C5 r Eb5 C5 r |
                    Bb4 r G4:1 r:2 | G4:.5 Ab4 r C5 r G4 Ab4 r | C5 r Bb4 Ab4:1 r:1.5 |
                    F4:.5 G4 r Bb4 r D5 Bb4 r | C5 r Bb4 G4:1 r:1.5""",
            "A'": "@A:1-6 | F4:.5 G4 r Bb4 r D5 F5 r | D5 r Bb4 G4:1 r:1.5",
            "B": """G4:1.5 Bb4 D5:1 | C5:1.5 Bb4 r:1 | D5:1.5 F5 D5:1 | C5:1.5 Bb4:1 r:1.5 |
                    Ab4:1.5 C5 Eb5:1 | C5:1.5 G4:1 r:1.5 | Bb4:1.5 D5 F5:1 | D5:1.5 Bb4:1 r:1.5""",
            "C": "Ab4:1 C5:3 | r:4 | G4:1 C5:3 | r:4 | Eb5:1 D5:3 | r:4 | D5:1 Bb4:3 | r:4",
        },
        band=[
            lead("marimba", plays="A A'", pan=.1),
            lead("synth lead", plays="B"),
            lead("vibraphone", plays="C", level=-3, pan=-.1),
            chords("rhodes", "x--x--.. ..x--x--", plays="A A' B", span="Eb3 Bb4", level=-6, pan=-.2),
            chords("rhodes", "x------- o-------", plays="C", span="Eb3 Bb4", level=-6, pan=-.2),
            chords("warm pad", "=", plays="A' B C", span="G3 D5", voices=3, level=-12),
            bass("synth bass", "..1..1.8 ..1.5.1."),
            drums("soft machine", kick="x.x.x.x.", hat=".o.o.o.o", clap="..o...o.", shaker="oxoxoxox",
                  level=-11),
        ]),
    Track(
        "hawaii", "C major", tempo=88, swing=.58, form="A A' B A'",
        chords={
            "A":  "C6 | Em7 | F6 | C6 | C6 | A9 | D9 | G13",
            "A'": "@A:1-6 | D9 G13 | C6",
            "B":  "F6 | G13 | Em7 | Am7 | F6 | Em7 | D9 | G13",
        },
        melody={
            "A": """G4:1 E5:2 D5:1 | B4:2.5 r:1.5 | A4:1 F5:2 D5:1 | C5:2.5 r:1.5 | G4:1 E5:2 G5:1 |
                    E5:1.5 C#5:1 r:1.5 | F#4:1 D5:2 C5:1 | B4:2.5 r:1.5""",
            "A'": "@A:1-6 | A4:1 D5 B4 E5 | C5:2.5 r:1.5",
            "B": """r:.5 A4 C5 D5 C5:1 A4 | B4:1.5 G4:.5 r:2 | r:.5 G4 B4 D5 B4:1 G4 | C5:1.5 A4:.5 r:2 |
                    r:.5 A4 C5 D5 F5:1 D5 | E5:1 D5:.5 B4 G4:1 r | r:.5 F#4 A4 C5 E5:1 D5 |
                    B4:1 A4:.5 G4:1 r:1.5""",
        },
        band=[
            lead("lap steel", plays="A A'", pan=.1, slide=1.5, double=True),
            lead("vibraphone", plays="B", pan=.1),
            chords("ukulele", "x-xu-uxu", span="G3 A4", level=-6, pan=-.3),
            chords("vibraphone", "x------- ....o---", plays="A'", voices=3, span="G3 C5", level=-13, pan=.3),
            bass("upright bass", "1-5- 1-5a"),
            drums("brushes", shaker="oxoxoxox", woodblock="........ ......o.", level=-16),
        ]),
    Track(
        "private-jet", "Eb major", tempo=102, form="A A' B A'",
        chords={
            "A":  "Ebmaj9 | Cm9 | Abmaj9 | Bb9sus | Gm7 | Cm9 | Fm9 | Bb9sus",
            "A'": "@A:1-6 | Fm9 Bb13 | Ebmaj9",
            "B":  "Abmaj9 | Db9 | Ebmaj9 | Cm9 | Abmaj9 | Db9 | Gm7 C7b9 | Fm9 Bb9sus",
        },
        melody={
            "A": """r:1 Bb4:.5 F5:1.5 D5:1 | Eb5:.5 D5 Bb4:1.5 r | r:1 Ab4:.5 Eb5:1.5 C5:1 |
                    F5:.5 Eb5 C5:1.5 r | r:1 G4:.5 D5:1.5 Bb4:1 | Eb5:.5 D5 G4:1.5 r |
                    r:1 C5:.5 G5:1.5 Eb5:1 | F5:.5 Eb5 C5:1.5 r""",
            "A'": "@A:1-6 | r:1 C5:.5 Eb5:1 F5:.5 D5:1 | Eb5:.5 D5 Bb4:1.5 r",
            "B": """C5:1.5 Bb4:.5 G4:1 Eb4 | F4:1.5 Ab4:.5 B4:1 r | Bb4:1.5 G4:.5 F4:1 D4 | Eb4:2 r |
                    C5:1.5 Bb4:.5 C5:1 Eb5 | F5:1 Eb5:.5 B4:1.5 r:1 | Bb4:1 D5 Db5 Bb4 | Ab4:1 C5 F5 r""",
        },
        band=[
            lead("flute", plays="A A'"),
            lead("jazz guitar", plays="B", pan=.1),
            chords("rhodes", "x--x--x- o-x--x--", span="Eb3 Bb4", level=-6, pan=-.25),
            chords("strings", "=", plays="A' B", span="G3 D5", voices=3, level=-12, pan=.2),
            bass("fretless bass", "1--5--8- 1--51--a"),
            drums("jazz kit", rim="x..x..x. ..x..x..", hat="oxoxoxox", shaker="x.x.x.x.", level=-14),
        ]),
    Track(
        "regalis", "D major", tempo=88, beats=3, hall="hall", form="A A' B A' C",
        chords={
            "A":  "D | Bm | G | A | D/F# | G | Em7 | A",
            "A'": "@A:1-6 | Em7 A7 | D",
            "B":  "Bm | F#7 | Bm | Em | A | D | Em7 | A7",
            "C":  "G | D/F# | Em7 | A | G | D/F# | Em7 A7 | D",
        },
        melody={
            "A": """D5:1 F#5:1.5 E5:.5 | D5:2 r:1 | B4:1 D5:1.5 B4:.5 | C#5:2 r:1 | A4:1 D5:1.5 F#5:.5 |
                    G5:1 F#5:.5 E5 D5:1 | B4:1 E5:1.5 D5:.5 | C#5:2 r:1""",
            "A'": "@A:1-6 | E5:1.5 C#5:1 E5:.5 | D5:2 r:1",
            "B": """F#5:1 D5:1.5 B4:.5 | C#5:1 A#4 r | B4:1 D5:1.5 F#5:.5 | G5:2 r:1 | E5:1 C#5:1.5 A4:.5 |
                    D5:1 A4 r | B4:1 E5:1.5 G5:.5 | E5:1 C#5 r""",
            "C": """B4:2 D5:1 | A4:2 r:1 | G4:2 B4:1 | A4:2 r:1 | B4:1 D5 G4 | F#4:2 r:1 | G4:1.5 A4:1 E4:.5 |
                    F#4:2 r:1""",
        },
        band=[
            lead("recorder", plays="A A'", pan=.1),
            lead("violin", plays="B", pan=-.1),
            lead("horns", plays="C", pan=-.1),
            chords("harpsichord", "134323 124323", span="A3 F#4", voices=4, pan=-.25),
            chords("strings", "=", span="F#3 D5", level=-10, pan=.15),
            chords("horns", "=", plays="A'", voices=2, span="A3 F#4", level=-11, pan=-.1),
            bass("cello", "1-- 1-5", octave=1),
        ]),
    Track(
        "treasure-cave", "A dorian", tempo=84, hall="cave", form="A A' B A'",
        chords={
            "A":  "Am9 | D/A | Am9 | D/A | Cmaj7 | G6 | Em7 | Em7",
            "A'": "@A:1-6 | Fmaj7 | Em7",
            "B":  "Fmaj7 | G6 | Am9 | Am9 | Fmaj7 | G6 | Em7 | Em7",
        },
        melody={
            "A": """E5:1.5 C5:.5 B4:1 r | r:.5 A4 D5:1 F#5 r | E5:1.5 C5:.5 A4:1 r | r:.5 F#4 A4:1 D5 r |
                    G5:1.5 E5:.5 D5:1 r | r:.5 D5 B4:1 G4 r | r:.5 B4 E5:1 G5 r | E5:2 r""",
            "A'": "@A:1-6 | r:.5 A4 C5:1 E5 r | B4:2 r",
            "B": """A4:2 C5:1 E5 | D5:2.5 r:1.5 | C5:2 B4:1 G4 | A4:2.5 r:1.5 | A4:2 C5:1 E5 | G5:2 D5:1 r |
                    E5:1.5 D5:.5 B4:1 D5 | B4:2.5 r:1.5""",
        },
        band=[
            lead("celesta", plays="A A'", pan=.15),
            lead("pan flute", plays="B"),
            chords("kalimba", "1.3.24.3 1.3.2.4.", span="A3 G4", level=-6, pan=-.3),
            chords("choir", "=", span="C3 B3", voices=3, level=-10),
            bass("pizzicato", "1..5..1. 1..5....", octave=1, level=-7),
            drums("room kit", low_woodblock="......o. ........", woodblock="........ ...o....",
                  shaker="x...x...", level=-18),
        ]),
    Track(
        "cyber-arena", "B minor", tempo=100, hall="club", form="A A' B A'",
        chords={
            "A":  "Bm7 | Gmaj9 | Em9 | F#m7 | Bm7 | Gmaj9 | Dadd9 | A6",
            "A'": "@A:1-6 | Em9 | Bm7",
            "B":  "Gmaj9 | A6 | Bm7 | Bm7 | Gmaj9 | A6 | Em9 | F#m7",
        },
        melody={
            "A": """F#4:.5 r B4 r D5 C#5 B4:1 | A4:2.5 r:1.5 | F#4:.5 r G4 r B4 A4 G4:1 | A4:2.5 r:1.5 |
                    F#4:.5 r B4 r D5 E5 F#5:1 | D5:2.5 r:1.5 | E5:.5 r D5 r A4 B4 D5:1 | C#5:2.5 r:1.5""",
            "A'": "@A:1-6 | D5:.5 r B4 r G4 A4 B4:1 | B4:2.5 r:1.5",
            "B": """B4:1.5 D5 F#5:1 | E5:2.5 r:1.5 | D5:1.5 B4 F#4:1 | A4:2.5 r:1.5 | B4:1.5 D5 F#5:1 |
                    E5:1.5 C#5 A4:1 | G4:1.5 B4 D5:1 | C#5:2.5 r:1.5""",
        },
        band=[
            lead("polysynth", plays="A A'"),
            lead("synth lead", plays="B", level=-3),
            chords("crystal", "1.3.2.4.1.3.2.43 1.3.2.4.3.4.2.31", span="F#3 D5", level=-8, pan=-.3),
            chords("halo pad", "=", span="F#3 C#5", voices=3, level=-9, pan=.15),
            bass("synth bass", "1.1.1.15 1.1.1.8a"),
            drums("soft machine", kick="x.....x.x.......", rim="....X.......X...", hat="o.o.o.ooo.o.o.o."),
        ]),
    Track(
        "private-library", "Db major", tempo=84, hall="chamber", form="A A' B A'",
        chords={
            "A":  "Db | Ab/C | Bbm7 | Bbm7/Ab | Gbmaj7 | Db/F | Ebm7 | Ab9sus",
            "A'": "@A:1-6 | Ebm7 Ab7 | Db",
            "B":  "Gbmaj7 | Ab7 | Fm7 | Bbm7 | Ebm7 | Ab9sus | Dbmaj7 | Ab9sus",
        },
        melody={
            "A": """F5:2 Eb5:1 Db5 | C5:1.5 Eb5:.5 Ab4:1 r | Db5:2 C5:1 Bb4 | Ab4:2 r |
                    Bb4:1.5 Db5:.5 F5:1 Eb5 | Db5:1 Ab4:2 r:1 | Gb4:1 Bb4 Db5 F5 | Eb5:2.5 r:1.5""",
            "A'": "@A:1-6 | Gb4:1 Bb4 C5 Eb5 | Db5:2.5 r:1.5",
            "B": """Bb3:2 Db4:1 F4 | Eb4:2.5 r:1.5 | Ab3:2 C4:1 Eb4 | Db4:2.5 r:1.5 |
                    Gb4:1.5 F4:.5 Eb4:1 Db4 | Bb3:1.5 Db4:.5 Eb4:1 r | F4:2 Eb4:1 C4 | Db4:1.5 Bb3:1 r:1.5""",
        },
        band=[
            lead("piano", plays="A A'", double=True),
            lead("cello", plays="B", level=-3, pan=-.1),
            chords("piano", "12343232", plays="A A'", span="Db3 Bb4", level=-8, pan=-.1),
            chords("piano", "12343232", plays="B", span="F4 Eb5", voices=3, level=-6),
            chords("strings", "=", plays="A' B", span="F3 C5", voices=3, level=-14, pan=.2),
            bass("piano", "1---", octave=1, level=-7),
        ]),
    Track(
        "the-vault", "G harmonic", tempo=104, swing=.6, hall="club", form="A A' B A'",
        chords={
            "A":  "Gm6 | Gm6 | Cm6 | Gm6 | Eb9 | D7b9 | Gm6 | D7b9",
            "A'": "@A:1-7 | Gm6",
            "B":  "Cm6 | Cm6 | Gm6 | Gm6 | Eb9 | Eb9 | D7b9 | D7b9",
        },
        melody={
            "A": """G4:.5 r Bb4 r A4 Bb4 D5 r | r:.5 C#5 D5:1 r:2 | G4:.5 r C5 r Bb4 C5 Eb5 r |
                    r:.5 C#5 D5:1 r:2 | Bb4:.5 r G4 r F4 G4 Bb4 r | r:.5 C5 A4:1 r:2 |
                    D5:.5 r Bb4 r G4 Bb4 A4 r | F#4:1 r:3""",
            "A'": "@A:1-6 | D5:.5 r Bb4 r A4 Bb4 F#4 r | G4:1 r:3",
            "B": """r:1 G3 C4 Eb4 | D4:.5 C4 A3:1 r:2 | r:1 G3 Bb3 D4 | C4:.5 Bb3 G3:1 r:2 | r:1 G3 Bb3 Db4 |
                    Db4:.5 Bb3 G3:1 r:2 | r:1 A3 C4 Eb4 | D4:.5 C4 A3:1 r:2""",
        },
        band=[
            lead("pizzicato", plays="A A'", pan=.15),
            lead("bassoon", plays="B", pan=-.1),
            chords("vibraphone", "..x..... ......x-", span="F3 D5", level=-8, pan=-.3),
            chords("strings", "=", plays="A' B", voices=3, span="F3 D5", level=-14, pan=.2),
            bass("upright bass", "1.1.5.6. 8.6.5.a."),
            drums("brushes", muted_triangle="x...x...", rim="..o...o.", hat=".o.o.o.o", level=-15),
        ]),
    Track(
        "under-the-sea", "D lydian", tempo=150, beats=6, hall="cave", form="A A' B A'",
        chords={
            "A":  "Dmaj9 | E/D | Dmaj9 | E/D | Bm9 | C#m7 | Amaj7 | E6",
            "A'": "@A:1-6 | E6 | Dmaj9",
            "B":  "F#m9 | Bm9 | E6 | Amaj7 | F#m9 | Bm9 | E9sus | E6",
        },
        melody={
            "A": """F#4:1 A4:2 C#5:3 | B4:4 r:2 | F#4:1 A4:2 E5:3 | B4:1 G#4:3 r:2 | D5:3 C#5:2 B4:1 |
                    G#4:4 r:2 | A4:1 C#5:2 E5:3 | B4:4 r:2""",
            "A'": "@A:1-6 | G#4:1 B4:2 C#5:3 | A4:4 r:2",
            "B": """C#5:3 A4:2 G#4:1 | F#4:4 r:2 | G#4:3 B4:2 C#5:1 | E5:4 r:2 | C#5:3 E5:2 C#5:1 |
                    D5:2 C#5:1 B4 r:2 | F#4:1 A4:2 B4:3 | G#4:4 r:2""",
        },
        band=[
            lead("ocarina", plays="A A'"),
            lead("vibraphone", plays="B", pan=.1),
            chords("harp", "123432 123456", span="E3 C#5", level=-6, pan=-.25),
            chords("warm pad", "=", span="F#3 C#5", voices=3, level=-9, pan=.15),
            chords("celesta", "....4. ..3... ...... .2..4.", plays="A A'", span="A4 G#5", level=-14, pan=.4),
            bass("fretless bass", "1----- 1--5--"),
        ]),
    Track(
        "vip-club", "F dorian", tempo=82, swing=.63, hall="club", form="A A' B A'",
        chords={
            "A":  "Fm9 | Bb13 | Fm9 | Bb13 | Dbmaj9 | C7b9 | Fm9 | Gm7b5 C7b9",
            "A'": "@A:1-7 | Fm9",
            "B":  "Abmaj9 | Dbmaj9 | Gm7b5 | C7b9 | Fm9 | Bb13 | Dbmaj9 | C7b9",
        },
        melody={
            "A": """r:.5 C5 Eb5 C5:1 Ab4:1.5 | G4:2 r | r:.5 C5 Eb5 F5:1 Eb5:1.5 | D5:1 C5:.5 G4:1 r:1.5 |
                    r:.5 Ab4 C5 Eb5:1 C5:1.5 | Db5:1 Bb4:.5 G4:1 r:1.5 | C5:1 Ab4:.5 F4:1.5 r:1 |
                    r:1 Bb4:.5 Db5 Bb4:1 r""",
            "A'": "@A:1-6 | Ab4:1 G4:.5 C4:1.5 Eb4:1 | F4:2 r",
            "B": """Eb4:1.5 G4:.5 C5:2 | Ab4:2 r | Db5:1.5 Bb4:.5 G4:1 F4 | E4:2 r | Ab4:1.5 C5:.5 Eb5:2 |
                    D5:1 C5:.5 G4:1.5 r:1 | F4:1 Ab4 C5 Eb5 | Db5:1 Bb4:1.5 r""",
        },
        band=[
            lead("jazz guitar", plays="A A'", pan=.1),
            lead("piano", plays="B", pan=-.05, double=True),
            chords("rhodes", "x----o-- x--o----", span="Eb3 Bb4", level=-6, pan=-.25),
            bass("upright bass", "1-5a 1-3a"),
            drums("brushes", swirl="x-x-x-x-", ride="x.o.x.o.", pedal="..o...o.", level=-14),
        ]),
    Track(
        "monte-carlo", "G major", tempo=126, beats=3, form="A A' B A' C A'",
        chords={
            "A":  "G6 | G6 | Em7 | Em7 | Am7 | D9 | G6 | D9",
            "A'": "@A:1-7 | G6",
            "B":  "Em | Em | Am6 | Am6 | B7 | B7 | Em | D9",
            "C":  "Cmaj7 | Cmaj7 | Bm7 | Bm7 | Am7 | Am7 | D9 | D9",
        },
        melody={
            "A": """D5:1.5 C#5:.5 D5:1 | B4:2 r:1 | E5:1.5 D#5:.5 E5:1 | B4:2 r:1 | C5:1 D5 E5 | F#5 E5 C5 |
                    D5:2 B4:1 | A4:2 r:1""",
            "A'": "@A:1-5 | F#5:1 E5 A4 | B4:1 A4 G4 | G4:2 r:1",
            "B": """B4:2 E5:1 | G5:2 r:1 | F#5:1 E5 C5 | A4:2 r:1 | D#5:1.5 E5:.5 F#5:1 | D#5:1 B4 A4 |
                    G4:1 B4 E5 | D5:2 r:1""",
            "C": """E5:2 D5:1 | B4:2 r:1 | D5:2 B4:1 | A4:2 r:1 | C5:2 E5:1 | D5:1 C5 A4 | F#4:1 A4 C5 |
                    E5:2 r:1""",
        },
        band=[
            lead("accordion", plays="A A'", pan=.1),
            lead("violin", plays="B", pan=-.1),
            lead("clarinet", plays="C", pan=-.1),
            chords("steel guitar", ".xx .xx .xx .xu", span="D3 B4", level=-8, pan=-.3),
            bass("upright bass", "1-. 5-."),
            drums("brushes", swirl=".o.", level=-17),
        ]),
    Track(
        "arabian-night", "D hijaz", tempo=92, hall="chamber", form="A A' B A'",
        chords={
            "A":  "D | D | Eb | D | Gm | Cm | Eb | D",
            "A'": "@A:1-6 | Cm | D",
            "B":  "Gm | Gm | Cm | D | Gm | Eb | Cm | D",
        },
        melody={
            "A": """D4:.5 Eb4 F#4 G4 A4:1.5 Bb4:.25 A4 | G4:.5 F#4 Eb4 D4:1.5 r:1 |
                    G4:.5 A4 Bb4:1.5 A4:.25 Bb4 A4:.5 G4 | A4:.5 G4 F#4:1 r:2 |
                    Bb4:1.5 C5:.25 Bb4 A4:.5 G4 Bb4:1 | C5:1 Bb4:.5 G4:1 r:1.5 | Bb4:.5 A4 G4 F#4 G4:1 Eb4 |
                    D4:2 r""",
            "A'": "@A:1-6 | C5:.5 Bb4 A4 G4 A4:1 Eb4 | D4:2 r",
            "B": """D5:2.5 C5:.5 Bb4 A4 | Bb4:1 G4:1.5 r | Eb5:2 D5:.5 C5 Bb4:1 | A4:2 r |
                    D5:1.5 Eb5:.25 D5 C5:.5 A4 Bb4:1 | G4:1 Bb4:1.5 r | C5:.5 Bb4 A4 G4:1.5 Eb4:1 |
                    F#4:1 A4:1.5 r""",
        },
        band=[
            lead("nylon guitar", plays="A A'", pan=.1),
            lead("pan flute", plays="B"),
            chords("santur", "1.3.2... 1.3.2.3.", span="D4 Bb4", voices=3, level=-11, pan=-.35),
            chords("strings", "=", span="D3 A4", voices=3, level=-9, pan=.15),
            bass("upright bass", "1..1..5. 1..15..."),
            drums("room kit", low_conga="x...x...", high_bongo=".o.x..x.", tambourine="..o...o."),
        ]),
]


# ---------------------------------------------------------------- reading the notation


@dataclass
class Note:
    start: float               # in beats
    length: float
    pitch: int
    loud: float = 0            # added to the player's usual velocity
    order: int = 0             # its place in a strummed chord


@dataclass
class Chord:
    section: str
    start: float
    end: float
    name: str
    root: int
    bass: int
    tones: list                # from the most telling to the least


LETTERS = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
SCALES = {
    "major": (0, 2, 4, 5, 7, 9, 11), "minor": (0, 2, 3, 5, 7, 8, 10), "dorian": (0, 2, 3, 5, 7, 9, 10),
    "mixolydian": (0, 2, 4, 5, 7, 9, 10), "lydian": (0, 2, 4, 6, 7, 9, 11), "hijaz": (0, 1, 4, 5, 7, 8, 10),
    "harmonic": (0, 2, 3, 5, 7, 8, 11), "blues": (0, 2, 3, 4, 5, 7, 9, 10),
}
# Semitones above the root, the most telling first.
QUALITIES = {
    "": (4, 0, 7), "6": (4, 9, 7, 0), "69": (4, 9, 2, 7), "maj7": (4, 11, 7, 0), "maj9": (4, 11, 2, 7),
    "add9": (4, 2, 7, 0), "m": (3, 0, 7), "m6": (3, 9, 7, 0), "m7": (3, 10, 7, 0), "m9": (3, 10, 2, 7),
    "m7b5": (3, 10, 6, 0), "dim7": (3, 9, 6, 0), "7": (4, 10, 7, 0), "9": (4, 10, 2, 7), "13": (4, 10, 9, 2),
    "7b9": (4, 10, 1, 7), "9sus": (5, 10, 2, 7),
}


def pitch_class(name):
    return (LETTERS[name[0]] + name.count("#") - name.count("b")) % 12


def pitch(name):
    """C4 is 60."""
    letter, octave = re.fullmatch(r"([A-G][#b]?)(\d)", name).groups()
    return LETTERS[letter[0]] + letter.count("#") - letter.count("b") + 12 * int(octave) + 12


def scale_of(track):
    tonic, mode = track.key.split()
    return {(pitch_class(tonic) + step) % 12 for step in SCALES[mode]}


def bars_of(text, sections):
    """The bars of a section, with those it repeats from others."""
    bars = []
    for bar in (part.strip() for part in text.split("|")):
        repeat = re.fullmatch(r"@([^:\s]+)(?::(\d+)-(\d+))?", bar)
        if repeat:
            source = bars_of(sections[repeat[1]], sections)
            bars += source[int(repeat[2] or 1) - 1:int(repeat[3] or len(source))]
        else:
            bars.append(bar)
    return bars


def all_bars(track, part):
    """(section, bar) through the whole form."""
    return [(name, bar) for name in track.form.split() for bar in bars_of(part[name], part)]


def read_chords(track):
    found = []
    for number, (section, bar) in enumerate(all_bars(track, track.chords)):
        names = bar.split()
        for i, name in enumerate(names):
            start, end = (track.beats * (number + part / len(names)) for part in (i, i + 1))
            root, quality, _, low = re.fullmatch(r"([A-G][b#]?)([^/]*)(/([A-G][b#]?))?", name).groups()
            tones = [(pitch_class(root) + step) % 12 for step in QUALITIES[quality]]
            found.append(Chord(section, start, end, name, pitch_class(root), pitch_class(low or root), tones))
    return found


def read_melody(track):
    """(section, note) in order."""
    found, length = [], 1.0
    for number, (section, bar) in enumerate(all_bars(track, track.melody)):
        at = number * track.beats
        for word in bar.split():
            name, _, given = word.partition(":")
            length = float(given) if given else length
            if name != "r":
                found.append((section, Note(at, length, pitch(name))))
            at += length
        if at != (number + 1) * track.beats:
            raise ValueError(f"{track.name}, section {section}: '{bar}' is not {track.beats} beats long")
    return found


def hits(track, player, pattern):
    """(start, length, sign) of all that a pattern makes a player strike."""
    found, words, at = [], pattern.split(), 0
    for section in track.form.split():
        for i in range(len(bars_of(track.chords[section], track.chords))):
            word = words[i % len(words)]
            step = track.beats / len(word)
            for sign in word if in_section(player, section) else "":
                if sign == "-":
                    found[-1][1] += step
                elif sign != ".":
                    found.append([at, step, sign])
                at += step
            at = round(at / track.beats + (not in_section(player, section))) * track.beats
    return found


def in_section(player, section):
    return not player.plays or section in player.plays.split()


def chord_at(progression, start, length=0):
    """The chord in which most of a note sounds: a note just before a bar line belongs to the next bar."""
    middle = (start + length / 2) % progression[-1].end
    return next(chord for chord in progression if chord.start <= middle < chord.end)


# ---------------------------------------------------------------- the players
# Each turns its part of a track into notes.


def play_lead(track, player, progression, melody):
    notes = []
    own = [note for section, note in melody if in_section(player, section)]
    for note, after in zip(own, own[1:] + own[:1]):
        ends_phrase = after.start != note.start + note.length
        loud = (note.pitch - 72) / 2 - 6 * ends_phrase + 3 * (note.start % track.beats == 0)
        notes.append(Note(note.start, note.length, note.pitch, loud))
        if player.double and note.length >= 1:
            tones = chord_at(progression, note.start, note.length).tones
            below = [note.pitch - step for step in range(3, 10) if (note.pitch - step) % 12 in tones]
            notes += [Note(note.start, note.length, tone, loud - 14) for tone in below[:1]]
    return notes


def voicings(chord, low, high, count):
    """Every way to lay out a chord between two notes: its third in, no clusters, no holes, no mud below."""
    tones = set(chord.tones) | {chord.root}
    for notes in combinations([n for n in range(low, high + 1) if n % 12 in tones], count):
        gaps = [b - a for a, b in zip(notes, notes[1:])]
        telling = count == 1 or chord.tones[0] in {n % 12 for n in notes}
        muddy = gaps and notes[0] < pitch("D3") and gaps[0] < 5
        harsh = any(b - a == 13 for a, b in combinations(notes, 2))
        if telling and not muddy and not harsh and all(2 <= gap <= 9 for gap in gaps) and gaps.count(2) <= 1:
            yield notes


def voice_chords(player, progression, melody):
    """The layout of each chord. Of all ways through the loop it takes the one in which the voices move least, stay
    out of the melody's way and leave out as little of the chords as they can."""
    low, high = map(pitch, player.span.split())
    own = [chord for chord in progression if in_section(player, chord.section)]

    def place(chord, notes, sung):
        rubs = sum(length for n in notes for p, length in sung if abs(n - p) in (1, 13))
        covers = sum(length for n in notes for p, length in sung if n > p)
        missing = sum(2 / rank for rank, tone in enumerate(chord.tones, 1) if tone not in {n % 12 for n in notes})
        return 5 * rubs + .6 * covers + missing + .15 * abs(sum(notes) / len(notes) - (low + high) / 2)

    def move(old, new):
        steps = [abs(a - b) for a, b in zip(old, new)]
        return sum(steps) / 4 + max(steps, default=0) ** 2 / 8

    def options(chord):
        found, more = [], 0
        while not found:
            found, more = list(voicings(chord, low - more, high + more, player.voices)), more + 1
        return found

    ways = {(): (0, [])}
    for chord in own * 2:  # the second time round the first chord follows the last one, as in the loop
        sung = [(n.pitch, min(n.length, 2)) for _, n in melody
                if n.start < chord.end and n.start + n.length > chord.start]
        ways = {new: min((cost + move(old, new), way + [new]) for old, (cost, way) in ways.items())
                for new in options(chord)}
        ways = {new: (cost + place(chord, new, sung), way) for new, (cost, way) in ways.items()}
    best = min(ways.values())[1]
    return {chord.start: notes for chord, notes in zip(own, best[len(own):])}


def play_chords(track, player, progression, melody):
    layout = voice_chords(player, progression, melody)
    notes = []
    for start, length, sign in hits(track, player, player.pattern):
        chord = chord_at(progression, start)
        tones, left = layout[chord.start], chord.end - start
        if sign == "=":
            hold(notes, start, length, progression, layout)
        elif sign.isdigit():
            octave, place = divmod(int(sign) - 1, len(tones))
            length = left if SOUNDS[player.sound].rings else min(length, left)
            notes.append(Note(start, length, tones[place] + 12 * octave, 4 * (place == 0)))
        else:
            loud = {"X": 12, "o": -14, "u": -10}.get(sign, 0)
            strummed = reversed(tones) if sign == "u" else tones
            notes += [Note(start, min(length, left), tone, loud + 3 * (tone == tones[-1]), order)
                      for order, tone in enumerate(strummed)]
    return notes


def hold(notes, start, length, progression, layout):
    """Adds held chords to the notes. A tone that the next chord shares sounds on."""
    for chord in progression:
        begin, end = max(start, chord.start), min(start + length, chord.end)
        for tone in layout[chord.start] if begin < end else ():
            tied = next((n for n in notes if n.pitch == tone and n.start + n.length == begin), None)
            if tied:
                tied.length = end - tied.start
            else:
                notes.append(Note(begin, end - begin, tone))


def play_bass(track, player, progression, melody):
    """Greets every chord with its root and moves its hand as little as it can."""
    low = pitch("E1") + 12 * player.octave
    notes, greeted, before = [], None, low + 5

    def near(tone):
        return min((p for p in range(low, low + 22) if p % 12 == tone % 12),
                   key=lambda p: abs(p - before) + .6 * max(0, p - low - 10))

    for start, length, sign in hits(track, player, player.pattern):
        chord = chord_at(progression, start, length)
        if sign == "a":
            tone = approach(before, near(chord_at(progression, start + length).bass), low, scale_of(track))
        elif sign == "1" or chord is not greeted:
            tone, greeted = near(chord.bass), chord
        elif sign == "8":
            tone = near(chord.bass)
            tone += 12 if tone < low + 8 and before >= tone else -12 if tone - 12 >= low else 0
        else:
            tone = near(chord.root + step_of(chord, sign))
        notes.append(Note(start, length, tone, 6 * (start % track.beats == 0)))
        before = tone
    return notes


def approach(before, target, low, scale):
    """The note that leads to the next root: its neighbour, from the side where the hand is."""
    side = -1 if before <= target and target > low + 1 else 1
    tone = target + side if (target + side) % 12 in scale else target + 2 * side
    if tone != before:
        return tone
    return target + side if tone != target + side else target - side


def step_of(chord, sign):
    """How far a chord's third, fifth or sixth lies above its root."""
    choices = {"3": (3, 4, 5), "5": (7, 6), "6": (9,)}[sign]
    return next((step for step in choices if (chord.root + step) % 12 in chord.tones), choices[0])


def play_riff(track, player, progression, melody):
    """A guitar's two low strings."""
    notes = []
    for start, length, sign in hits(track, player, player.pattern):
        chord = chord_at(progression, start)
        root = pitch("E2") + (chord.root - pitch("E2")) % 12
        notes += [Note(start, length, root, 4 * (start % 1 == 0)),
                  Note(start, length, root + step_of(chord, sign), 0, 1)]
    return notes


def play_drums(track, player, progression, melody):
    notes = []
    for drum, pattern in player.pattern.items():
        number, trim = DRUMS[drum]
        notes += [Note(start, .25, number, trim + {"X": 14, "o": -20}.get(sign, 0))
                  for start, _, sign in hits(track, player, pattern)]
    return notes


JOBS = {"lead": play_lead, "chords": play_chords, "riff": play_riff, "bass": play_bass, "drums": play_drums}
VELOCITY = {"lead": 82, "chords": 62, "riff": 66, "bass": 78, "drums": 68}


# ---------------------------------------------------------------- from notes to MIDI

LEAD_IN = .5    # seconds of silence first, so that no hasty first note is cut
TAIL = 6.0      # seconds after the last bar in which notes die away


def seconds(track, beat, beat_length):
    """Beats to seconds, with the track's swing."""
    whole, part = divmod(beat / track.pair, 1)
    part = part * 2 * track.swing if part < .5 else track.swing + (part * 2 - 1) * (1 - track.swing)
    return (whole + part) * track.pair * beat_length


def perform(track, player, notes, beat_length):
    """MIDI events (seconds, bytes) as people play: never quite on the beat, never twice alike, and a little fuller
    in the middle of every eight bars. The lead leans back a bit."""
    sound, chance = SOUNDS[player.sound], random.Random(track.name + player.sound + player.job)
    channel, bank = (9, 0) if player.job == "drums" else (0, sound.bank)
    events = [(0, bytes([0xB0 | channel, 0, bank])), (0, bytes([0xC0 | channel, sound.program])),
              (0, bytes([0xB0 | channel, 7, 110])), (0, bytes([0xB0 | channel, 11, 110]))]
    late, drift, ends = .008 * (player.job == "lead"), 0.0, {}
    for note in sorted(notes, key=lambda n: (n.start, n.order)):
        drift = .8 * drift + chance.gauss(0, .003)
        start = LEAD_IN + seconds(track, note.start, beat_length) + late + drift + chance.gauss(0, .0025)
        start += note.order * sound.strum - sound.early
        end = LEAD_IN + seconds(track, note.start + note.length, beat_length) - (.02 if sound.held else .005)
        fuller = 5 * math.sin(math.pi * (note.start / track.beats / 8 % 1))
        velocity = round(min(112, max(20, VELOCITY[player.job] + note.loud + fuller + chance.gauss(0, 4))))
        before = ends.get(note.pitch)
        if before and before[0] > start - .01:      # a string must be free before it is struck again
            events[events.index(before)] = (start - .01, before[1])
        ends[note.pitch] = max(end, start + .08), bytes([0x80 | channel, note.pitch, 0])
        events += [(start, bytes([0x90 | channel, note.pitch, velocity])), ends[note.pitch]]
        if player.job == "lead" and end - start > .45:
            events += sing(sound, player, start, end)
    return events


def sing(sound, player, start, end):
    """What a long note of a melody does after it has begun: it glides into place, swells and vibrates."""
    events = []
    if player.slide:
        bends = [round(8192 - 4096 * player.slide * (1 - i / 8) ** 1.5) for i in range(9)]
        events += [(start - .004 + i * .014, bytes([0xE0, bend & 127, bend >> 7])) for i, bend in enumerate(bends)]
    if sound.held or player.slide:
        swell = [round(92 + 24 * math.sin(math.pi * min(1, .15 + i / 13))) for i in range(12)]
        events += [(start + (end - start) * i / 12, bytes([0xB0, 11, level])) for i, level in enumerate(swell)]
        vibrato = (start + .35, 18), (start + .6, 34), (end, 0)
        events += [(when, bytes([0xB0, 1, depth])) for when, depth in vibrato]
    return events


def midi_file(events, length):
    """A MIDI file with 960 ticks a second that lasts as long as asked."""
    def number(value):
        digits = [value & 127]
        while value := value >> 7:
            digits.insert(0, value & 127 | 128)
        return bytes(digits)

    def order(event):   # notes begin after all else of the same moment
        return event[0], event[1][0] & 0xF0 == 0x90

    data, last = b"", 0
    for when, message in sorted(events + [(length, bytes([0xB0, 11, 110]))], key=order):
        tick = round(when * 960)
        data, last = data + number(tick - last) + message, tick
    data += b"\0\xff\x2f\0"
    return b"MThd" + struct.pack(">IHHH", 6, 0, 1, 480) + b"MTrk" + struct.pack(">I", len(data)) + data


# ---------------------------------------------------------------- from MIDI to sound
# A loop is a circle: what dies away after the last bar is laid over the first, and equalisers and echo work on the
# circle's spectrum. So the end runs into the beginning by itself.

# How loud each octave is in a balanced mix, in dB against the whole: warm, with gentle highs.
BALANCE = {62: -10, 125: -7, 250: -6.5, 500: -6, 1000: -9.5, 2000: -14, 4000: -20, 8000: -28}


def render(events, samples):
    """Plays MIDI events with the soundfont, without echo, and closes the circle."""
    with tempfile.TemporaryDirectory() as folder:
        score, sound = Path(folder, "score.mid"), Path(folder, "sound.raw")
        score.write_bytes(midi_file(events, LEAD_IN + samples / RATE + TAIL))
        subprocess.run(["fluidsynth", "-niq", "-R0", "-C0", "-g0.4", "-osynth.dynamic-sample-loading=1",
                        f"-r{RATE}", "-Traw", "-Ofloat", f"-F{sound}", SOUNDFONT, score],
                       check=True, capture_output=True)
        played = numpy.fromfile(sound, "<f4").reshape(-1, 2).T
    rounds = -(-played.shape[1] // samples)
    circle = numpy.zeros((2, rounds * samples), "f4")
    circle[:, :played.shape[1]] = played
    return numpy.roll(circle.reshape(2, rounds, samples).sum(1), -round(LEAD_IN * RATE), axis=1)


def frequencies(samples):
    return numpy.fft.rfftfreq(samples, 1 / RATE).astype("f4") + 1e-3


def below(hertz, limit, steepness):
    """An equaliser that lets through what is below the limit; with a negative steepness, what is above."""
    return 1 / numpy.sqrt(1 + (hertz / limit) ** (2 * steepness))


def filtered(sound, curve):
    return fft.irfft(fft.rfft(sound, axis=1) * curve, sound.shape[1], axis=1).astype("f4")


def loudness_curve(hertz):
    """The ear's weighting in measurements of loudness (ITU-R BS.1770)."""
    s, shelf, low = 2j * math.pi * hertz, 2 * math.pi * 1681.97, 2 * math.pi * 38.135
    high, middle = 10 ** (4 / 20), 10 ** (2 / 20)
    ear = (high * s * s + middle * shelf / .70718 * s + shelf ** 2) / (s * s + shelf / .70718 * s + shelf ** 2)
    return numpy.abs(ear * s * s / (s * s + low / .50033 * s + low ** 2)).astype("f4")


def loudness(sound, window=.4):
    """LUFS of the parts that sound, and of each window."""
    weighted = filtered(sound, loudness_curve(frequencies(sound.shape[1])))
    step = round(RATE * window)
    power = (weighted[:, :weighted.shape[1] // step * step].reshape(2, -1, step) ** 2).mean(2).sum(0) + 1e-12
    loud = power[power > 1e-7]
    return (-.691 + 10 * math.log10(loud[loud > loud.mean() / 10].mean())), -.691 + 10 * numpy.log10(power)


def echo(hall, samples):
    """The spectrum of a room's answer to a clap: noise that dies away, the high notes first."""
    length, level = HALLS[hall]
    chance, size = numpy.random.default_rng(7), round(RATE * length * 1.3)
    hertz, time = frequencies(size), numpy.arange(size) / RATE
    noise, answer = chance.standard_normal((2, size)), numpy.zeros((2, samples))
    for low, high, share in ((120, 400, 1), (400, 1500, 1), (1500, 4000, .7), (4000, 9000, .4)):
        answer[:, :size] += filtered(noise, (hertz >= low) & (hertz < high)) * 10 ** (-3 * time / (length * share))
    answer[:, :size] *= numpy.clip(time / .03, 0, 1)
    answer *= 10 ** (level / 20) / numpy.sqrt((answer ** 2).sum(1, keepdims=True))
    return fft.rfft(numpy.roll(answer, round(.018 * RATE), axis=1).astype("f4"), axis=1)


def seat(player, sound, hertz):
    """Gives a player its tone, its loudness and its place on the stage."""
    curve = below(hertz, SOUNDS[player.sound].soft, 2)
    if player.job == "bass":
        curve *= below(hertz, 220, -1) ** .8        # a phone plays only the overtones
    elif player.job != "drums":
        curve *= below(hertz, 130, -2)              # leaves room for the bass
    sound = filtered(sound, curve)
    angle = (player.pan + 1) * math.pi / 4
    sides = numpy.array([[math.cos(angle)], [math.sin(angle)]], "f4") * 2 ** .5
    return sound * sides * 10 ** ((player.level - loudness(sound)[0] - 24) / 20)


def balanced(spectrum, hertz):
    """Brings a mix a good half of the way to the balance that all rooms share."""
    power = (abs(spectrum) ** 2).sum(0)
    steps = []
    for middle, wanted in BALANCE.items():
        octave = power[(hertz > middle / 1.41) & (hertz < middle * 1.41)].sum()
        steps.append(min(4, max(-5, .6 * (wanted - 10 * math.log10(octave / power.sum())))))
    return spectrum * 10 ** (numpy.interp(numpy.log(hertz), numpy.log(list(BALANCE)), steps) / 20)


def mix(track, stems):
    """Puts the seated players into their hall and brings the whole to the common loudness."""
    samples = stems[0].shape[1]
    hertz, hall = frequencies(samples), echo(track.hall, samples)
    total = numpy.zeros((2, len(hertz)), "c8")
    for player, stem in zip(track.band, stems):
        total += fft.rfft(stem, axis=1) * (1 + hall * (.25 if player.job in ("bass", "drums") else 1))
    middle, side = (total[0] + total[1]) / 2, (total[0] - total[1]) / 2
    side *= below(hertz, 160, -3)                   # low notes in the middle, as a phone has one speaker
    total = numpy.stack([middle + side, middle - side]) * below(hertz, 32, -3) * below(hertz, 11000, 2)
    sound = fft.irfft(balanced(total, hertz), samples, axis=1).astype("f4")
    return sound * 10 ** ((LOUDNESS - loudness(sound)[0]) / 20)


def write_ogg(sound, path):
    """Writes the best quality that fits."""
    data = numpy.clip(sound.T * 32767, -32768, 32767).round().astype("<i2").tobytes()
    for quality in (2, 1.5, 1):
        subprocess.run(["oggenc", "-Q", "-r", "-B16", "-C2", f"-R{RATE}", f"-q{quality}", "-s1", f"-o{path}", "-"],
                       check=True, input=data)
        if path.stat().st_size <= LARGEST:
            return


# ---------------------------------------------------------------- the checks


def colours(chord, scale):
    """The notes that may rest on a chord: its own, and those of the scale that don't rub against them."""
    own = {(tone - chord.root) % 12 for tone in chord.tones} | {0}
    own |= set() if own & {6, 8} else {7}
    free = {2, 6, 9, 11} if 4 in own else {2, 5, 9, 10}
    free -= {11} if 10 in own else set()
    return {(chord.root + step) % 12 for step in own} | {(chord.root + step) % 12 for step in free} & scale


def check_melody(track, progression, melody):
    scale, notes, sung = scale_of(track), [note for _, note in melody], 0
    for note, after in zip(notes, notes[1:] + notes[:1]):
        where = f"bar {int(note.start // track.beats) + 1}: the melody's {note.pitch}"
        chord, then = (chord_at(progression, n.start, n.length) for n in (note, after))
        step, pause = abs(after.pitch - note.pitch), after.start - note.start - note.length
        weighty = note.length >= 1 or note.start % (track.beats if track.beats % 2 else track.beats / 2) == 0
        resolves = 0 < step <= 2 and note.length <= 1.5 and after.pitch % 12 in colours(then, scale)
        if weighty and note.pitch % 12 not in colours(chord, scale) and not resolves:
            yield f"{where} rubs against {chord.name}"
        if note.pitch % 12 not in scale | set(chord.tones) and step != 1:
            yield f"{where} is outside {track.key} and {chord.name}"
        if step > 12 and 0 <= pause < 1:
            yield f"{where} leaps {step} semitones"
        sung = 0 if pause else sung + note.length
        if sung > 4 * track.beats:
            yield f"{where} comes without a breath"


def check_part(player, notes, progression, melody):
    low, high = map(pitch, SOUNDS[player.sound].range.split())
    outside = sorted({n.pitch for n in notes if not low <= n.pitch <= high})
    if outside:
        yield f"{player.sound} can't play {outside}"
    if player.job == "bass" and max(abs(a.pitch - b.pitch) for a, b in zip(notes, notes[1:])) > 12:
        yield f"{player.sound} leaps more than an octave"
    if player.job != "chords":
        return
    layout = list(voice_chords(player, progression, melody).items())
    for (_, old), (start, new) in zip(layout, layout[1:]):
        if max(abs(a - b) for a, b in zip(old, new)) > 5:
            yield f"{player.sound}: a voice leaps at beat {start:g}"
    for _, sung in melody:
        for note in notes:
            together = min(note.start + note.length, sung.start + sung.length) - max(note.start, sung.start)
            if abs(note.pitch - sung.pitch) == 1 and together >= .75:
                yield f"{player.sound}'s {note.pitch} rubs against the melody's at beat {sung.start:g}"


def clarity(track, parts, stems, beat_length):
    """The share of melody notes that are louder than all other players at their own pitch and two overtones."""
    leads = sum(stem for player, stem in zip(track.band, stems) if player.job == "lead").mean(0)
    others = sum(stems).mean(0) - leads
    clear = []
    for note in (note for player, part in zip(track.band, parts) if player.job == "lead" for note in part):
        begin = round(seconds(track, note.start, beat_length) * RATE)
        size = round(min(.5, note.length * beat_length) * RATE)
        overtones = frequencies(size) / (440 * 2 ** ((note.pitch - 69) / 12))
        near = (abs(overtones - overtones.round()) < .045) & (overtones > .5) & (overtones < 3.5)
        ours, theirs = (abs(numpy.fft.rfft(sound[begin:begin + size] * numpy.hanning(size)))[near]
                        for sound in (leads, others))
        clear.append((ours ** 2).sum() > (theirs ** 2).sum())
    return 100 * sum(clear) / len(clear)


def decoded(path):
    raw = subprocess.run(["ffmpeg", "-v", "error", "-i", path, "-f", "f32le", "-"], check=True, capture_output=True)
    return numpy.frombuffer(raw.stdout, "<f4").reshape(-1, 2).T


def decibels(power):
    return 10 * math.log10(power)


def measure(path, played):
    """What can be measured of the finished file, and against the loop before it was written."""
    sound = decoded(path)
    hertz, power = frequencies(sound.shape[1]), abs(fft.rfft(sound.mean(0))) ** 2
    between = fft.irfft(fft.rfft(sound, axis=1), sound.shape[1] * 4, axis=1) * 4
    left, right = (sound ** 2).mean(1)
    high, middle = power[(hertz > 2500) & (hertz < 6000)].sum(), power[(hertz > 200) & (hertz < 2500)].sum()
    error = abs(sound - played).max(0)
    phrases = loudness(sound, 3)[1]
    return {
        "seconds": sound.shape[1] / RATE,
        "kB": path.stat().st_size / 1000,
        "LUFS": loudness(sound)[0],
        "peak": 2 * decibels(abs(between).max()),
        "range": phrases.max() - phrases.min(),
        "quietest": loudness(sound)[1].min(),
        "balance": decibels(left / right),
        "mono": decibels((sound.mean(0) ** 2).mean() / ((left + right) / 2)),
        "seam": max(error[:99].max(), error[-99:].max()) / numpy.quantile(error, .999),
        "sharp": decibels(high / middle),
    }


# Between which values a good track lies, and what is wrong with others.
LIMITS = {
    "seconds": (60, 100, "is too short or too long"),
    "kB": (0, LARGEST / 1000, "is too large"),
    "LUFS": (LOUDNESS - .5, LOUDNESS + .5, "is not as loud as the others"),
    "peak": (-99, -1.5, "peaks too high"),
    "range": (0, 6, "has parts that are much louder than others"),
    "quietest": (-40, 0, "has a hole"),
    "balance": (-1.5, 1.5, "leans to one side"),
    "mono": (-2, 0, "loses too much on a single speaker"),
    "seam": (0, 1.5, "clicks where it loops"),
    "sharp": (-99, -12, "is too sharp"),
    "clear": (90, 100, "drowns its melody"),
    "early": (3, 99, "can't be told by its first three seconds"),
}


# ---------------------------------------------------------------- the evening


def play(track):
    """Plays, writes and checks one track; returns its report."""
    progression, melody = read_chords(track), read_melody(track)
    parts = [JOBS[player.job](track, player, progression, melody) for player in track.band]
    beats = progression[-1].end
    samples = fft.next_fast_len(round(beats * 60 / track.tempo * RATE), real=True)
    beat_length = samples / RATE / beats
    hertz = frequencies(samples)
    stems = [seat(player, render(perform(track, player, notes, beat_length), samples), hertz)
             for player, notes in zip(track.band, parts)]
    sound, path = mix(track, stems), FOLDER / f"{track.name}.ogg"
    write_ogg(sound, path)

    figures = measure(path, sound)
    figures["clear"] = clarity(track, parts, stems, beat_length)
    figures["early"] = sum(note.start * beat_length < 3 for _, note in melody)
    faults = [fault for name, (low, high, fault) in LIMITS.items() if not low <= figures[name] <= high]
    faults += check_melody(track, progression, melody)
    for player, notes in zip(track.band, parts):
        faults += check_part(player, notes, progression, melody) if player.job != "drums" else []
    numbers = "  ".join(f"{name} {value:.1f}" for name, value in figures.items())
    return f"{track.name}: {'; '.join(faults) or 'fine'}\n    {numbers}"


def main():
    wanted = sys.argv[1:] or [track.name for track in TRACKS]
    unknown = set(wanted) - {track.name for track in TRACKS}
    if unknown:
        sys.exit(f"no such track: {', '.join(unknown)}")
    with Pool(4) as pool:
        for report in pool.imap(play, [track for track in TRACKS if track.name in wanted]):
            print(report, flush=True)


if __name__ == "__main__":
    main()

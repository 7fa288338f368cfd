"""The small sounds: taps, the count-in, a lost song. Same instruments as the songs, key of C."""

import tempfile
from pathlib import Path

from . import midi, sound
from .score import Note

MARIMBA, GLOCKENSPIEL, BELL, OCARINA, TROMBONE, BRASS = 12, 9, 14, 79, 57, 61
SEA, APPLAUSE, GULLS, DRUMS = 122, 126, 123, 128  # the drums are no program, but a channel
STICK, SNARE, CRASH, SPLASH, LOW_TOM, WOOD_BLOCK = 37, 38, 49, 55, 41, 77

# Name: peak in dB, then (start, instrument, pitches, length) of every note, times in seconds.
SOUNDS = {
    "clickText": (-16, [(0, MARIMBA, [84], 0.06)]),
    "se_bt": (-14, [(0, MARIMBA, [72], 0.08)]),
    "se_bt_ok": (-13, [(0, MARIMBA, [72], 0.08), (0.07, MARIMBA, [79], 0.15)]),
    "se_bt_cancel": (-14, [(0, MARIMBA, [67], 0.08), (0.07, MARIMBA, [60], 0.15)]),
    "confirmMenu": (-11, [(0, MARIMBA, [72], 0.1), (0.07, MARIMBA, [76], 0.1), (0.14, MARIMBA, [79], 0.1),
                          (0.21, MARIMBA, [84], 0.4), (0.21, GLOCKENSPIEL, [96], 0.4)]),
    "intro1": (-12, [(0, DRUMS, [STICK], 0.1), (0, MARIMBA, [67], 0.15)]),
    "intro2": (-12, [(0, DRUMS, [STICK], 0.1), (0, MARIMBA, [67], 0.15)]),
    "intro3": (-12, [(0, DRUMS, [STICK], 0.1), (0, MARIMBA, [67], 0.15)]),
    "intro4": (-12, [(0, DRUMS, [STICK], 0.1), (0, MARIMBA, [71], 0.15)]),
    "intro5": (-10, [(0, DRUMS, [SNARE, SPLASH], 0.3), (0, MARIMBA, [60, 72, 76, 79], 0.3), (0, BELL, [72], 0.5)]),
    "blip": (-12, [(0, OCARINA, [84], 0.06)]),
    "blop": (-12, [(0, OCARINA, [79], 0.06)]),
    "splash": (-10, [(0, DRUMS, [SPLASH, LOW_TOM], 0.5), (0, SEA, [60, 67, 72], 0.7), (0.18, MARIMBA, [60], 0.05),
                     (0.27, MARIMBA, [67], 0.05), (0.34, MARIMBA, [76], 0.05)]),
    "word": (-10, [(0, MARIMBA, [72], 0.1), (0.08, MARIMBA, [79], 0.1), (0.16, MARIMBA, [76], 0.1),
                   (0.24, MARIMBA, [84, 88], 0.5), (0.24, BELL, [84, 91], 0.6), (0.24, DRUMS, [SPLASH], 0.4)]),
    "wrong": (-12, [(0, TROMBONE, [55], 0.14), (0.18, TROMBONE, [48], 0.4)]),
    "clatter": (-8, [(0, DRUMS, [LOW_TOM, STICK], 0.1), (0.16, DRUMS, [STICK], 0.1), (0.25, DRUMS, [STICK], 0.1)]),
    "squeak": (-13, [(0, OCARINA, [91], 0.05), (0.06, OCARINA, [96], 0.08)]),
    "horn": (-9, [(0, TROMBONE, [36, 43, 48], 0.9), (0, BRASS, [36], 0.9)]),
    **{f"pluck-{lane}": (-12, [(0, MARIMBA, [pitch], 0.3)]) for lane, pitch in enumerate((64, 67, 71, 76))},
    "gameOverEnd": (-9, [(0, TROMBONE, [55], 0.28), (0.33, TROMBONE, [54], 0.28), (0.66, TROMBONE, [53], 0.28),
                         (0.99, TROMBONE, [48, 52], 0.75), (1.8, DRUMS, [SPLASH, LOW_TOM], 0.5),
                         (1.8, SEA, [60, 67, 72], 0.7), (2.0, MARIMBA, [72], 0.05), (2.1, MARIMBA, [79], 0.05)]),
    "cheeringppl": (-10, [(0, APPLAUSE, [60, 64], 2.2), (0.1, GULLS, [72], 0.8), (0, DRUMS, [CRASH], 1),
                          (0, BRASS, [60, 64, 67], 0.15), (0.2, BRASS, [60, 64, 67], 0.15),
                          (0.4, BRASS, [64, 67, 72], 0.9)]),
}
# They repeat while a text is being typed.
TALKING = {"pixelText": ("otter", 72), "voices/gull-talks": ("gull", 79), "voices/crab-talks": ("crab", 52)}
LANES = {"otter": 60, "gull": 72, "crab": 48}               # each singer's lane 0; the others complete the chord
TAIL = 0.25
BPM = 125  # a tick is a thousandth of a second


def make_all(folder):
    (folder / "voices").mkdir(parents=True, exist_ok=True)
    for name, (peak, notes) in SOUNDS.items():
        length = max(start + length for start, _, _, length in notes)
        _make(folder / f"{name}.ogg", _events(notes), length + TAIL, peak)
    for name, root in LANES.items():
        for lane, interval in enumerate((0, 4, 7, 12)):
            _make(folder / f"voices/{name}-{lane}.ogg", _sung(name, root + interval, 0.35), 0.35 + TAIL, -12)
    for name, (singer, pitch) in TALKING.items():
        _make(folder / f"{name}.ogg", _sung(singer, pitch, 0.07), 0.11, -17)
    _make(folder / "voices/toad-talks.ogg", _events([(0, DRUMS, [WOOD_BLOCK], 0.07)]), 0.11, -17)


def _ticks(seconds):
    return round(seconds * BPM / 60 * midi.TICKS)


def _sung(name, pitch, length):
    return sound.sing([Note(0.1, 0.1 + length, pitch)], sound.SINGERS_BY_NAME[name], _ticks)


def _events(notes):
    """Every instrument gets a channel of its own; the drums have theirs."""
    instruments = dict.fromkeys(instrument for _, instrument, _, _ in notes if instrument != DRUMS)
    channels = {instrument: channel for channel, instrument in enumerate(instruments)}
    events = [(0, bytes([0xC0 | channel, instrument])) for instrument, channel in channels.items()]
    channels[DRUMS] = 9
    for start, instrument, pitches, length in notes:
        for pitch in pitches:
            events += [(_ticks(start), bytes([0x90 | channels[instrument], pitch, 110])),
                       (_ticks(start + length), bytes([0x80 | channels[instrument], pitch, 0]))]
    return events


def _make(target, events, length, peak):
    """A small sound starts at once: the silence before it is cut."""
    with tempfile.TemporaryDirectory() as work:
        played, clip = sound.render(midi.write(events, BPM), work), Path(work, "clip.wav")
        sound.run("sox", played, "-b", 16, "-e", "signed", clip, "gain", "-n", peak,
                  "silence", 1, 0.0005, f"{peak - 30}d",
                  "pad", 0, length, "trim", 0, length, "fade", "t", 0, length, TAIL / 2)
        sound.run("oggenc", "--quiet", "--serial", 1, "-q", 4, "-o", target, clip)

"""Renders a score: the band, and in front of it the singers."""

import math
import os
import subprocess
import tempfile
from array import array
from dataclasses import dataclass
from pathlib import Path

from . import midi

os.environ["SOX_OPTS"] = "-D"  # without dither, the same score gives the same files

SOUND_FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
RATE = 44100
RING = 1.5         # seconds that the last chord may ring
BAND = -18.5       # loudness in LUFS
SINGERS = -17.0
CEILING = -6.5     # dB, for each of the two files: played together they stay below full scale
HEAD_START = 0.05  # a voice opens slowly, so it starts early; its consonant is on the beat


@dataclass(frozen=True)
class Singer:
    voice: int      # General MIDI programs, counted from 0
    consonant: int
    consonant_volume: int
    yelp: float     # semitones below the first note of a phrase, from where the voice slides up


SINGERS_BY_NAME = {
    "otter": Singer(voice=53, consonant=12, consonant_volume=75, yelp=0.4),  # Voice Oohs, marimba
    "gull": Singer(voice=54, consonant=79, consonant_volume=50, yelp=1.5),   # Synth Voice, ocarina
    "crab": Singer(voice=85, consonant=58, consonant_volume=60, yelp=0.3),   # Lead (voice), tuba
}


def make_song(score, folder):
    """Writes both files of a song; returns its length and the loudness of band and singers."""
    length = score.length + RING
    with tempfile.TemporaryDirectory() as work:
        band, voices = Path(work, "band.wav"), Path(work, "voices.wav")
        events = [event for voice, track in score.events.items()
                  if voice not in ("player", "opponent", "stage") for event in track]
        _level(render(midi.write(events, score.bpm), work), band, BAND, length, "highpass", 35)
        solos = [_make_solo(score, voice, length, work) for voice in score.singers]
        run("sox", "-m", *(part for solo in solos for part in ("-v", 1, solo)), voices, *_limited(0))
        encode(band, folder / f"{score.id}_Inst.mp3", 5)
        encode(voices, folder / f"{score.id}_Voices.mp3", 7)
        return length, loudness(band), loudness(voices)


def make_loop(score, folder):
    """Writes music that begins anew where it ends: what still rings at the end is heard at the beginning."""
    bar = 4 * 60 / score.bpm
    length = round(score.length / bar) * bar
    with tempfile.TemporaryDirectory() as work:
        loop, ogg = Path(work, "loop.wav"), folder / f"{score.id}.ogg"
        once = [event for track in score.events.values() for event in track]
        again = [(tick + score.ticks(length), message) for tick, message in once]
        twice = render(midi.write(once + again, score.bpm), work)
        run("sox", twice, loop, "highpass", 35, "trim", length, length)
        quiet = loop.rename(loop.with_suffix(".quiet.wav"))
        run("sox", quiet, "-b", 16, "-e", "signed", loop, *_limited(BAND - loudness(quiet)))
        run("oggenc", "--quiet", "--serial", 1, "-q", 4, "-o", ogg, loop)
        return length


def _make_solo(score, voice, length, work):
    solo = Path(work, f"{voice}.wav")
    events = sing(score.notes(voice), SINGERS_BY_NAME[score.singers[voice]], score.ticks)
    _level(render(midi.write(events, score.bpm), work), solo, SINGERS, length,
           "highpass", 110, "equalizer", 2500, "1q", 3)
    return solo


def sing(notes, singer, ticks):
    """A singer's MIDI events: the voice on channel 0, its consonants on channel 1.

    A consonant sounds an octave higher: on the same pitch the two would now and then cancel each other out.
    """
    events = [(0, bytes([0xC0, singer.voice])), (0, bytes([0xC1, singer.consonant])),
              (0, bytes([0xB0, 91, 50])), (0, bytes([0xB1, 7, singer.consonant_volume]))]
    last_end = -1
    for note in notes:
        start, end = note.start - HEAD_START, note.end - HEAD_START - 0.02  # a breath before the next note
        events += [(ticks(start), bytes([0x90, note.pitch, 100])), (ticks(end), bytes([0x80, note.pitch, 0])),
                   (ticks(note.start), bytes([0x91, note.pitch + 12, 90])),
                   (ticks(note.start + 0.07), bytes([0x81, note.pitch + 12, 0]))]
        if note.start - last_end > 0.1:
            events += _slide(start, singer.yelp, ticks)
        if end - start > 0.5:
            events += [(ticks(start + 0.3), bytes([0xB0, 1, 60])), (ticks(end), bytes([0xB0, 1, 0]))]
        last_end = note.end
    return sorted(events, key=lambda event: (event[0], event[1][0] >> 4 == 9))


def _slide(start, semitones, ticks):
    steps = 8
    for step in range(steps + 1):
        bend = 8192 - round(4096 * semitones * (1 - step / steps))
        yield ticks(start + 0.08 * step / steps), bytes([0xE0, bend & 0x7F, bend >> 7])


def render(song, work):
    """Plays MIDI data into a sound file with room for every peak."""
    score, sound = Path(work, "render.mid"), Path(work, "render.wav")
    score.write_bytes(song)
    run("fluidsynth", "-ni", "-q", "-g", 0.5, "-r", RATE, "-O", "float", "-T", "wav", "-F", sound, SOUND_FONT, score)
    return sound


def _level(source, target, wanted, length, *effects):
    """Brings a recording to its loudness and length."""
    run("sox", source, target, *effects, "pad", 0, length, "trim", 0, length, "fade", "t", 0, length, 1)
    quiet = target.rename(target.with_suffix(".quiet.wav"))
    run("sox", quiet, target, *_limited(wanted - loudness(quiet)))


def _limited(gain):
    """Effects that change the loudness and press peaks down before they reach the ceiling."""
    curve = f"3:-90,-90,{CEILING - 3},{CEILING - 3},0,{CEILING - 1}"
    return "gain", round(gain, 2), "compand", "0.0002,0.1", curve, 0, 0, 0.002


def loudness(path):
    """Integrated loudness in LUFS, after ITU-R BS.1770."""
    weighting = ["gain", -12, "biquad", 1.5308412300, -2.6509799952, 1.1690790799, 1, -1.6636551133, 0.7125954281,
                 "biquad", 1, -2, 1, 1, -1.9891696736, 0.9891990358]
    samples = array("h", run("sox", path, "-t", "raw", "-e", "signed", "-b", 16, "-c", 2, "-", *weighting))
    step = RATE // 10 * 2
    powers = [sum(sample * sample for sample in samples[at:at + step]) / (step / 2) / 32768 ** 2
              for at in range(0, len(samples) - step, step)]
    blocks = [sum(powers[at:at + 4]) / 4 for at in range(len(powers) - 3)]
    heard = [block for block in blocks if _decibels(block) > -70]
    gate = _decibels(sum(heard) / len(heard)) - 10
    heard = [block for block in heard if _decibels(block) > gate]
    return _decibels(sum(heard) / len(heard))


def _decibels(power):
    return 12 - 0.691 + 10 * math.log10(power + 1e-12)


def encode(source, target, quality):
    plain = source.with_suffix(".plain.wav")
    run("sox", source, "-b", 16, "-e", "signed", plain)
    run("lame", "--quiet", "-V", quality, "--resample", "44.1", plain, target)


def run(*command):
    return subprocess.run([str(part) for part in command], check=True, capture_output=True).stdout

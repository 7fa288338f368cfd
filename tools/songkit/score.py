"""A score as the other steps need it: times in ticks, swing applied, singers by name."""

import re
import subprocess
import tempfile
from dataclasses import dataclass
from pathlib import Path

from . import midi

SWING = 2 / 3  # where the second eighth of a beat falls in a score marked R:swing


@dataclass(frozen=True)
class Note:
    start: float  # seconds
    end: float
    pitch: int


class Score:
    def __init__(self, path):
        text = path.read_text()
        self.id = path.stem
        self.bpm = int(re.search(r"^Q:\s*1/4=(\d+)", text, re.M)[1])
        self.swings = re.search(r"^R:\s*swing", text, re.M) is not None
        self.singers = dict(re.findall(r'^V:\s*(player|opponent)\s+name="(\w+)"', text, re.M))
        names = dict.fromkeys(re.findall(r"^V:\s*(\w+)", text, re.M))
        tracks = midi.read_tracks(_to_midi(path))[1:]  # the first holds the tempo only
        self.events = {name: [(self._place(tick), message) for tick, message in track]
                       for name, track in zip(names, tracks, strict=True)}
        self.length = self.seconds(max(track[-1][0] for track in self.events.values() if track))

    def seconds(self, tick):
        return tick * 60 / self.bpm / midi.TICKS

    def ticks(self, seconds):
        return round(seconds * self.bpm / 60 * midi.TICKS)

    def notes(self, voice):
        sounding, notes = {}, []
        for tick, message in self.events.get(voice, []):
            kind, pitch = message[0] >> 4, message[1]
            if kind == 9 and message[2]:
                sounding[pitch] = tick
            elif kind in (8, 9):
                notes.append(Note(self.seconds(sounding.pop(pitch)), self.seconds(tick), pitch))
        return sorted(notes, key=lambda note: (note.start, note.pitch))

    def _place(self, tick):
        """abc2midi starts at tick 1. Swing moves the middle of every beat back."""
        beat, part = divmod((tick - 1 if tick % 10 == 1 else tick) / midi.TICKS, 1)
        if self.swings:
            part = part * 2 * SWING if part < 0.5 else SWING + (part - 0.5) * 2 * (1 - SWING)
        return round((beat + part) * midi.TICKS)


def _to_midi(path):
    with tempfile.TemporaryDirectory() as folder:
        result = Path(folder, "song.mid")
        report = subprocess.run(["abc2midi", path, "-o", result], capture_output=True, text=True).stdout
        if faults := [line for line in report.splitlines() if re.match("Warning|Error", line)]:
            raise SystemExit("\n".join(f"{path.name}: {fault}" for fault in faults))
        return result.read_bytes()

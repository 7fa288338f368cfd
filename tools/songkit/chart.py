"""Turns what the two singers sing into what the thumbs do."""

import json
from dataclasses import dataclass

LANES = 4
HELD = 0.6       # seconds from which a note is held
LET_GO = 0.15    # a held note ends this long before the next one
SAME_LANE = 0.2  # no lane is asked for twice within this time
CLOSEST = {"easy": 0.4, "normal": 0.2, "hard": 0.0}  # seconds between two notes of one singer


@dataclass(frozen=True, order=True)
class Tap:
    start: float
    pitch: int
    length: float  # 0 for a note that is not held
    phrase: int    # counts the phrases of one singer


def write(score, song, folder):
    """Writes the three charts and returns (difficulty, player's notes, opponent's notes) of each."""
    counts = []
    for difficulty in CLOSEST:
        sides = [_with_lanes(_thin(_taps(score, voice), 60 / score.bpm, difficulty))
                 for voice in ("player", "opponent")]
        name = score.id if difficulty == "normal" else f"{score.id}-{difficulty}"
        (folder / f"{name}.json").write_text(_to_json(score, song, *sides))
        counts.append((difficulty, *map(len, sides)))
    return counts


def write_events(score, folder):
    """What the stage does, from the score's voice of this name: D, steps back, D looks closer, d shakes, A is its own cue."""
    effects = {50: ["Add Camera Zoom", "0", "0"], 62: ["Add Camera Zoom", "0.06", "0"],
               74: ["Screen Shake", "0.3,0.08", ""], 69: ["Cue", "", ""]}
    events = [[round(note.start * 1000), [effects[note.pitch]]] for note in score.notes("stage")]
    lines = ",\n".join(json.dumps(event) for event in events)
    (folder / f"{score.id}-events.json").write_text(f'{{"song": {{"events": [\n{lines}\n]}}}}\n')


def _taps(score, voice):
    notes, taps, phrase, last_end = score.notes(voice), [], 0, 0
    for note in notes:
        if note.start - last_end > 0.9 * 60 / score.bpm:  # a rest of a beat ends a phrase
            phrase += 1
        last_end = note.end
        next_start = min((other.start for other in notes if other.start > note.start), default=note.end + LET_GO)
        length = round(min(note.end, next_start - LET_GO) - note.start, 3)
        taps.append(Tap(round(note.start, 3), note.pitch, length if length >= HELD else 0, phrase))
    return taps


def _thin(taps, beat, difficulty):
    """Keeps the strongest notes: those that are held, then those on a beat."""
    def off_beat(tap):
        return abs(tap.start / beat - round(tap.start / beat)) > 0.02

    kept = []
    for tap in sorted(taps, key=lambda tap: (-tap.length, off_beat(tap), tap)):
        wanted = difficulty != "easy" or tap.length or not off_beat(tap)
        if wanted and all(abs(tap.start - other.start) >= CLOSEST[difficulty] for other in kept):
            kept.append(tap)
    return sorted(kept)


def _with_lanes(taps):
    """Pairs of tap and lane. A phrase that is sung again gets the same lanes again."""
    phrases = {}
    for tap in taps:
        phrases.setdefault(tap.phrase, []).append(tap)
    return [pair for phrase in phrases.values() for pair in zip(phrase, _lanes(phrase, taps))]


def _lanes(phrase, song):
    """The cheapest way through the phrase, looked for from every pair of last two lanes."""
    pitches = {tap.pitch for tap in phrase}
    if len(pitches) == 1:
        pitches = {tap.pitch for tap in song}
    low, high = min(pitches), max(pitches)

    def off_place(tap, lane):
        return 0.3 * abs(lane - (LANES - 1) * (tap.pitch - low) / max(high - low, 1))

    ways = {(None, lane): (off_place(phrase[0], lane), [lane]) for lane in range(LANES)}
    for index in range(1, len(phrase)):
        tap, longer = phrase[index], {}
        for (before, last), (cost, way) in ways.items():
            for lane in range(LANES):
                if lane == last and _too_soon(phrase[index - 1], tap):
                    continue
                if lane == before and _too_soon(phrase[index - 2], tap):
                    continue
                step = _step_cost(phrase[index - 1], tap, last, lane)
                total = cost + step * (0.5 if phrase[index - 1].length else 1) + off_place(tap, lane)
                if (last, lane) not in longer or total < longer[last, lane][0]:
                    longer[last, lane] = total, way + [lane]
        ways = longer
    return min(ways.values())[1]


def _too_soon(first, second):
    return second.start - first.start - first.length < SAME_LANE


def _step_cost(first, second, lane, next_lane):
    """Up is right, down is left, a repeated note stays; quick notes change hands."""
    rise, step = second.pitch - first.pitch, next_lane - lane
    same_hand = lane != next_lane and lane // 2 == next_lane // 2
    cost = 0.8 if same_hand and second.start - first.start < 0.25 else 0
    if rise == 0:
        return cost + 1.5 * abs(step)
    if rise < 0:
        rise, step = -rise, -step
    if step == 0:
        return cost + 3
    if step < 0:  # out of lanes: best start again from the far side
        return cost + 4 + 0.5 * step
    return cost + abs(step - (1 if rise < 3 else 2 if rise < 8 else 3))


def _to_json(score, song, player, opponent):
    # The player's notes come first, so that they are the ones shown where both singers start together.
    sung = sorted((tap.start, side, lane, tap) for side, taps in enumerate((player, opponent)) for tap, lane in taps)
    groups = {}
    for number, (start, side, lane, tap) in enumerate(sung, 1):
        groups.setdefault(start, []).append({
            "num": number, "note_id": lane, "mustHitSection": side == 0, "start_time": start, "length": tap.length,
            "size_y": 0, "midi": tap.pitch, "extra_notes": [],
            "notes": [{"note_id": lane, "vol": 1, "start_time": start, "length": tap.length, "sub_size_y": 0}]})
    head = {"songName": song["songName"], "singer": song["singer"], "bpm": score.bpm, "speed_offset": 0,
            "min_length": 1, "max_length": 4, "num_note": len(sung)}
    segment = {"segment_name": "song", "start_time": 0, "end_time": round(score.length), "speed": 1, "offset_time": 0}
    lines = ",\n".join(json.dumps(group) for group in groups.values())
    return (json.dumps(head)[:-1] + ', "track_1": [\n' + json.dumps(segment)[:-1] + ', "notes": [\n'
            + lines + "\n]}]}\n")

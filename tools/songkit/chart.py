"""Turns what the two singers sing into what the thumbs do."""

import json

LANES = 4
HELD = 0.6      # seconds from which a note is held
LET_GO = 0.15   # a held note ends this long before the next one
SAME_LANE = 0.2  # no lane is asked for twice within this time
CLOSEST = {"easy": 0.4, "normal": 0.2, "hard": 0.0}  # seconds between two notes of one singer


def write(score, song, folder):
    """Writes the three charts and returns (difficulty, player's notes, opponent's notes) of each."""
    counts = []
    for difficulty in CLOSEST:
        player, opponent = (_place(_thin(_taps(score.notes(voice)), 60 / score.bpm, difficulty), 60 / score.bpm)
                            for voice in ("player", "opponent"))
        name = score.id if difficulty == "normal" else f"{score.id}-{difficulty}"
        (folder / f"{name}.json").write_text(_to_json(score, song, player, opponent))
        counts.append((difficulty, len(player), len(opponent)))
    return counts


def write_events(score, folder):
    """What the camera does, from the score's voice `stage`: C looks closer, D steps back, E shakes."""
    effects = {60: ["Add Camera Zoom", "0.02", "0.06"], 62: ["Add Camera Zoom", "0", "0"],
               64: ["Screen Shake", "0.3,0.08", ""]}
    events = [[round(note.start * 1000), [effects[note.pitch]]] for note in score.notes("stage")]
    lines = ",\n".join(json.dumps(event) for event in events)
    (folder / f"{score.id}-events.json").write_text(f'{{"song": {{"events": [\n{lines}\n]}}}}\n')


def _taps(notes):
    """(start, held for, pitch) of every note."""
    taps = []
    for note in notes:
        next_start = min((other.start for other in notes if other.start > note.start), default=note.end + LET_GO)
        length = round(min(note.end, next_start - LET_GO) - note.start, 3)
        taps.append((round(note.start, 3), length if length >= HELD else 0, note.pitch))
    return taps


def _thin(taps, beat, difficulty):
    """Keeps the strongest notes: those on a beat, then the longest."""
    def off_beat(tap):
        return abs(tap[0] / beat - round(tap[0] / beat)) > 0.02

    kept = []
    for tap in sorted(taps, key=lambda tap: (off_beat(tap), -tap[1], tap)):
        wanted = difficulty != "easy" or tap[1] or not off_beat(tap)
        if wanted and all(abs(tap[0] - other[0]) >= CLOSEST[difficulty] for other in kept):
            kept.append(tap)
    return sorted(kept)


def _place(taps, beat):
    """Gives every tap its lane. A phrase ends with a rest; a phrase sung again gets the same lanes."""
    phrases = []
    for tap in taps:
        if phrases and tap[0] - phrases[-1][-1][0] - phrases[-1][-1][1] < 1.4 * beat:
            phrases[-1].append(tap)
        else:
            phrases.append([tap])
    return [(tap, lane) for phrase in phrases for tap, lane in zip(phrase, _lanes(phrase))]


def _lanes(phrase):
    """The cheapest way through the phrase, seen from every pair of last two lanes."""
    low, high = min(tap[2] for tap in phrase), max(tap[2] for tap in phrase)

    def distance_from_pitch(tap, lane):
        return abs(lane - (LANES - 1) * ((tap[2] - low) / (high - low) if high > low else 0.5))

    ways = {(None, lane): (distance_from_pitch(phrase[0], lane) * 0.3, [lane]) for lane in range(LANES)}
    for index in range(1, len(phrase)):
        longer = {}
        for (before, last), (cost, way) in ways.items():
            for lane in range(LANES):
                if lane == last and _too_soon(phrase[index - 1], phrase[index]):
                    continue
                if lane == before and _too_soon(phrase[index - 2], phrase[index]):
                    continue
                total = cost + _step_cost(phrase[index - 1], phrase[index], last, lane)
                total += distance_from_pitch(phrase[index], lane) * 0.3
                if (last, lane) not in longer or total < longer[last, lane][0]:
                    longer[last, lane] = total, way + [lane]
        ways = longer
    return min(ways.values())[1]


def _too_soon(first, second):
    return second[0] - first[0] - first[1] < SAME_LANE


def _step_cost(first, second, lane, next_lane):
    """Up is right, down is left, a repeated note stays; quick notes change hands."""
    rise, step = second[2] - first[2], next_lane - lane
    same_hand = lane != next_lane and lane // 2 == next_lane // 2
    cost = 0.8 if same_hand and second[0] - first[0] < 0.25 else 0
    if rise == 0:
        return cost + 1.5 * abs(step)
    if rise < 0:
        rise, step = -rise, -step
    if step <= 0:
        return cost + 3 - 0.5 * step
    return cost + abs(step - (1 if rise < 5 else 2 if rise < 10 else 3))


def _to_json(score, song, player, opponent):
    together = sorted([(tap, 0, lane) for tap, lane in player] + [(tap, 1, lane) for tap, lane in opponent])
    groups = {}  # notes that start together; the player's come first, so that they are the ones shown
    for number, ((start, length, pitch), side, lane) in enumerate(
            sorted(together, key=lambda entry: (entry[0][0], entry[1], entry[2])), 1):
        groups.setdefault(start, []).append({
            "num": number, "note_id": lane, "mustHitSection": side == 0, "start_time": start, "length": length,
            "size_y": 0, "midi": pitch, "extra_notes": [],
            "notes": [{"note_id": lane, "vol": 1, "start_time": start, "length": length, "sub_size_y": 0}]})
    head = {"songName": song["songName"], "singer": song["singer"], "bpm": score.bpm, "speed_offset": 0,
            "min_length": 1, "max_length": 4, "num_note": len(together)}
    segment = {"segment_name": "song", "start_time": 0, "end_time": round(score.length), "speed": 1, "offset_time": 0}
    lines = ",\n".join(json.dumps(group) for group in groups.values())
    return (json.dumps(head)[:-1] + ', "track_1": [\n' + json.dumps(segment)[:-1] + ', "notes": [\n'
            + lines + "\n]}]}\n")

#include "songs/CustomSongData.h"

#include <algorithm>
#include <cmath>
#include <set>

using Onset = CustomSongData::Onset;
using Onsets = std::vector<Onset>;

static constexpr float ALTERNATING_GAP = 0.4f;  // seconds; notes that follow each other faster alternate between the hands
static constexpr float COMPARED_TIME = 5;       // seconds; notes that are at most this far apart are compared by pitch
static constexpr float SAME_TONE = 0.06f;       // octaves

std::span<const Onset> OnsetsNear(const Onsets& onsets, float time, float seconds) {
  return {std::ranges::upper_bound(onsets, time - seconds, {}, &Onset::time),
          std::ranges::lower_bound(onsets, time + seconds, {}, &Onset::time)};
}

// Drops weak onsets. If several are too close together, only the strongest stays.
static Onsets Thin(Onsets onsets, float leastStrength, float leastGap) {
  std::ranges::stable_sort(onsets, std::ranges::greater(), &Onset::strength);
  Onsets chosen;
  std::set<float> times;
  for (const Onset& onset : onsets) {
    const auto next = times.upper_bound(onset.time - leastGap);
    const bool isFree = next == times.end() || *next >= onset.time + leastGap;
    if (!isFree || onset.strength < leastStrength) continue;
    times.insert(onset.time);
    chosen.push_back(onset);
  }
  std::ranges::sort(chosen, {}, &Onset::time);
  return chosen;
}

// Compares the note's pitch with that of the notes nearby: the higher the note, the further right its lane. A repeated
// phrase gets the same lanes again.
static int LaneByHeight(const Onsets& notes, const Onset& note) {
  const std::span<const Onset> others = OnsetsNear(notes, note.time, COMPARED_TIME);
  float lower = 0;
  for (const Onset& other : others) {
    const float higher = note.height - other.height;
    lower += std::abs(higher) < SAME_TONE ? 0.5f : higher > 0 ? 1.0f : 0.0f;
  }
  return std::min(static_cast<int>(lower / static_cast<float>(others.size()) * 4), 3);
}

Onsets ChooseNotes(const CustomSongData& analysis, Difficulty difficulty) {
  Onsets notes = difficulty == Difficulty::easy   ? Thin(analysis.onsets, 0.1f, 0.4f)
                 : difficulty == Difficulty::hard ? Thin(analysis.onsets, 0.01f, 0.16f)
                                                  : Thin(analysis.onsets, 0.05f, 0.2f);
  for (size_t i = 0; i < notes.size(); ++i) {
    Onset& note = notes[i];
    note.lane = LaneByHeight(notes, note);
    if (i == 0 || note.time - notes[i - 1].time > ALTERNATING_GAP) continue;
    const bool isRight = notes[i - 1].lane < 2;
    note.lane = isRight ? std::max(note.lane, 2) : std::min(note.lane, 1);
  }
  return notes;
}

#include "modes/ballhop/SkipballLevelChart.h"

#include <cmath>

#include "tuning/SkipballConfig.h"

static constexpr float LONG = 2 * SkipballConfig::LONG_NOTE_PART;
// Long notes are split into short ones. A chart that gets more notes than this is rejected, because one of its long notes
// must have a wrong length.
static constexpr float MOST_NOTES = 100000;

bool SkipballNote::IsLong() const { return length > LONG; }

SkipballLevelChart::SkipballLevelChart(const std::string& chartSongId, const std::string& chartName)
    : LevelChart(chartSongId, chartName) {
  for (const ChartSegment& segment : segments)
    for (const ChartGroup& group : segment.notes)
      for (const ChartEntry& entry : group)
        if (entry.noteId >= 0)
          Add({.time = entry.startTime,
               .noteId = entry.noteId,
               .mustHit = entry.mustHitSection,
               .length = entry.length,
               .tag = entry.noteTag});
  segments.clear();
  LinkNotes();
}

void SkipballLevelChart::Add(const SkipballNote& note) {
  const float parts = note.length >= LONG ? std::floor(note.length / SkipballConfig::LONG_NOTE_PART) : 1;
  if (static_cast<float>(notes.size()) + parts > MOST_NOTES) throw ChartError("a note of the chart is far too long");
  for (int i = 0; i < static_cast<int>(parts); ++i) {
    SkipballNote& part = notes.emplace_back(note);
    part.time += SkipballConfig::LONG_NOTE_PART * static_cast<float>(i);
    part.isLongContinuation = i > 0;
    part.isLongEnd = parts > 1 && i == static_cast<int>(parts) - 1;
  }
}

void SkipballLevelChart::LinkNotes() {
  for (size_t i = 0; i < notes.size(); ++i) {
    notes[i].index = static_cast<int>(i);
    notes[i].previous = i > 0 ? &notes[i - 1] : nullptr;
    notes[i].next = i + 1 < notes.size() ? &notes[i + 1] : nullptr;
  }
}

void SkipballLevelChart::SwapSides() {
  for (SkipballNote& note : notes) note.mustHit = !note.mustHit;
}

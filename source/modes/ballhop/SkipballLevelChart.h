#pragma once

#include <string>
#include <vector>

#include "songs/LevelChart.h"

// A short note, or one of the parts that a long note is cut into. `length` is the length of the whole note.
struct SkipballNote {
  int index = 0;
  float time = 0;  // song time in seconds
  int noteId = 0;
  bool mustHit = false;
  float length = 0;
  std::string tag;
  bool isLongContinuation = false, isLongEnd = false;
  bool isTaken = false, isFocusHandled = false;
  SkipballNote *previous = nullptr, *next = nullptr;

  bool IsLong() const;  // true: the singer holds the note
};

// A chart with all notes in one flat list, in the order of the file. The inherited `segments` are empty, so that the
// NoteTimeline makes no falling notes.
class SkipballLevelChart : public LevelChart {
 public:
  SkipballLevelChart(const std::string& chartSongId, const std::string& chartName);

  std::vector<SkipballNote> notes;

  void SwapSides();

 private:
  void Add(const SkipballNote& note);
  void LinkNotes();
};

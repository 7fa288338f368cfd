#pragma once

#include <string>
#include <vector>

#include "songs/LevelChart.h"

// A note of either side, or a part of a held one, which then keeps the whole length.
struct SkipballNote {
  int index = 0;
  float time = 0;  // seconds of the song
  int noteId = 0;
  bool mustHit = false;
  float length = 0;
  std::string tag;
  bool isLongContinuation = false, isLongEnd = false;
  bool isTaken = false, isFocusHandled = false;
  SkipballNote *previous = nullptr, *next = nullptr;

  bool IsLong() const;  // sung as a held note
};

// The chart as one list, in the order of the file. It has no segments, so nothing falls due in the usual way.
class SkipballLevelChart : public LevelChart {
 public:
  SkipballLevelChart(const std::string& chartSongId, const std::string& chartName);

  std::vector<SkipballNote> notes;

  void SwapSides();

 private:
  void Add(const SkipballNote& note);
  void LinkNotes();
};

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/GameMode.h"
#include "songs/ChartNote.h"
#include "songs/ChartObject.h"

// A note in a chart.
struct ChartEntry {
  int num = 0;
  int noteId = 0;  // the lane is noteId & 3; for 4 to 7, the singer has a second set of poses
  bool mustHitSection = false;
  std::string noteTag;  // raw JSON, so a text includes its quotation marks
  float length = 0;
  float sizeY = 0;
  float startTime = 0;  // seconds of song time
  float speed = 0;      // copied from the note's segment
  std::vector<ChartNote> notes;
  std::vector<ChartNote> extraNotes;
  int bpm = -1;
  int midi = 0;
};

using ChartGroup = std::vector<ChartEntry>;  // notes that appear together, as soon as the first of them is due

struct ChartSegment {
  int startTime = 0;
  int endTime = 0;
  float speed = 0;
  int offsetTime = 0;
  Json segmentName;
  std::vector<ChartGroup> notes;
};

// A chart: the notes of a song at one difficulty, in the order of the file.
class LevelChart {
 public:
  LevelChart() = default;
  virtual ~LevelChart();

  // Tries the stage's chart for this difficulty (`stageCharts` has one for each), then a downloaded chart, then the game's
  // own chart in `folder`. Uses the first one that exists and is valid. A stage's chart or a downloaded chart must also have
  // notes for the player. Throws ChartError if no chart can be used.
  LevelChart(const std::string& songId, const std::string& fileName, const std::vector<std::string>& stageCharts = {},
             Difficulty difficulty = Difficulty::normal, const std::string& folder = "Level/") {
    Load(songId, fileName, stageCharts, difficulty, folder);
  }

  std::vector<ChartSegment> segments;
  int maxLength = 0;
  float speedOffset = 0;
  int minLength = 0;
  int numNote = 0;
  int scoreStar1 = 0, scoreStar2 = 0, scoreStar3 = 0;
  int starNotes1 = 0, starNotes2 = 0, starNotes3 = 0;
  int bpm = 0;
  std::string songName;
  std::string singer;
  std::string songId;
  float startTime = 0;  // unused: Song::startTime and endTime say which part is played
  float endTime = 0;
  float notesEnd = 0;  // seconds; the end of the last note

 protected:
  // Derived classes can override ReadNotes to read the notes into another form. The constructor of such a class must call
  // Load, because the constructor of LevelChart can't call the overridden ReadNotes.
  void Load(const std::string& id, const std::string& fileName, const std::vector<std::string>& stageCharts,
            Difficulty difficulty, const std::string& folder);
  virtual void ReadNotes(const ChartObject& root);
  virtual bool HasPlayersNotes() const;  // must be overridden if the notes aren't in `segments`
  bool TryRead(const std::string& source, const std::optional<std::string>& text);  // false if the text isn't a valid chart

 private:
  bool TryReadPlayable(const std::string& source, const std::optional<std::string>& text);
  void ReadHeader(const ChartObject& root);
};

#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/GameMode.h"
#include "songs/ChartNote.h"
#include "songs/ChartObject.h"

// A note of the chart, with the sub-notes that sound in it. The first of `notes` marks the whole group as handed out.
struct ChartEntry {
  int num = 0;
  int noteId = 0;  // the lane
  bool mustHitSection = false;
  std::string noteTag;  // as it stands in the file: a text keeps its quotation marks
  float length = 0;
  float sizeY = 0;
  float startTime = 0;  // seconds of the song
  float speed = 0;      // of its segment
  std::vector<ChartNote> notes;
  std::vector<ChartNote> extraNotes;
  int bpm = -1;
  int midi = 0;
};

using ChartGroup = std::vector<ChartEntry>;  // notes that fall due together

struct ChartSegment {
  int startTime = 0;
  int endTime = 0;
  float speed = 0;
  int offsetTime = 0;
  Json segmentName;
  std::vector<ChartGroup> notes;
};

// What is to be sung, and when: a song's notes at one difficulty, in the order of the file.
class LevelChart {
 public:
  LevelChart() = default;
  virtual ~LevelChart();

  // Takes the chart that the stage brings along for this difficulty (`stageCharts` names one text for each), else a
  // downloaded one, else the game's own from this folder of the resources. One that is damaged, or has nothing for the
  // player to sing, gives a line in the log and leaves its turn to the next. When none is left, this throws ChartError.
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
  float startTime = 0;  // for modes that begin in the middle
  float endTime = 0;
  float notesEnd = 0;  // when the last one has been sung

 protected:
  // A mode that wants its notes in another form has a chart of its own: its constructor calls Load, which calls its
  // ReadNotes.
  void Load(const std::string& id, const std::string& fileName, const std::vector<std::string>& stageCharts,
            Difficulty difficulty, const std::string& folder);
  virtual void ReadNotes(const ChartObject& root);
  virtual bool HasPlayersNotes() const;  // whoever keeps them elsewhere than in the segments says so here
  bool Takes(const std::string& source, const std::optional<std::string>& text);  // false: it can't be read

 private:
  bool Suits(const std::string& source, const std::optional<std::string>& text);
  void ReadHeader(const ChartObject& root);
};

#pragma once

// One sub-note of a chart's note. The song clock marks it when it hands the note's group out.
class ChartNote {
 public:
  ChartNote(int noteID, float volume, float startTime, float length, int offsetTime, float subSizeY)
      : startTime(startTime), noteID(noteID), volume(volume), length(length), offsetTime(offsetTime), subSizeY(subSizeY) {}

  void ResetState() { isTaken = isTakenByTest = false; }

  float startTime;  // seconds of the song
  int noteID;
  float volume;
  float length;
  int offsetTime;
  float subSizeY;
  bool isTaken = false;
  bool isTakenByTest = false;  // the same mark for a look ahead that hands nothing out
};

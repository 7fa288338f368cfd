#pragma once

// A part of a note. A ChartEntry, which is a note of the chart, contains a list of ChartNotes. Usually the list has only
// one, which repeats the lane, time and length of the ChartEntry.
class ChartNote {
 public:
  ChartNote(int noteID, float volume, float startTime, float length, int offsetTime, float subSizeY)
      : startTime(startTime), noteID(noteID), volume(volume), length(length), offsetTime(offsetTime), subSizeY(subSizeY) {}

  void ResetState() { isTaken = isTakenByTest = false; }

  float startTime;  // seconds of song time
  int noteID;
  float volume;
  float length;
  int offsetTime;
  float subSizeY;
  bool isTaken = false;        // set in a group's first note when getNextNotes returns the group
  bool isTakenByTest = false;  // set in a group's first note when GetNextNoteByDataForTest returns the group
};

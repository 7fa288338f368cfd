#pragma once

#include <atomic>
#include <future>
#include <string>

#include "songs/CustomSongData.h"

// Finds the onsets, beats and loudness of a sound file in the background. This takes a fraction of a second for each minute
// of music, and longer on a phone.
//
//   SongAnalysisTask analysis(file);
//   co_await Until([&] { return analysis.IsDone(); });
//   for (const auto& onset : analysis.Result().onsets) ...
//
// Destroying the object cancels the analysis.
class SongAnalysisTask {
 public:
  // Files longer than `mostSeconds` aren't analysed: only their length is found.
  explicit SongAnalysisTask(const std::string& file, float mostSeconds = 20 * 60);
  SongAnalysisTask(const SongAnalysisTask&) = delete;
  ~SongAnalysisTask();

  float Progress() const { return progress; }  // 0 to 1
  bool IsDone();
  const CustomSongData& Result() const { return result; }  // valid once IsDone is true; length 0: not a sound file

 private:
  void Analyse(const std::string& file, float mostSeconds);

  std::atomic<bool> isWanted = true;
  std::atomic<float> progress = 0;
  CustomSongData result;
  std::future<void> task;
};

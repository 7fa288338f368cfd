#pragma once

#include <atomic>
#include <future>
#include <string>

#include "songs/CustomSongData.h"

// Finds the onsets, beats and loudness of a sound file in the background. A minute of music takes a fraction of a second, on
// a phone longer.
//
//   SongAnalysis analysis(file);
//   co_await Until([&] { return analysis.IsDone(); });
//   for (const auto& onset : analysis.Heard().onsets) ...
//
// Destroying the object cancels the analysis.
class SongAnalysis {
 public:
  // Files longer than `mostSeconds` aren't analysed: only their length is found.
  explicit SongAnalysis(const std::string& file, float mostSeconds = 20 * 60);
  SongAnalysis(const SongAnalysis&) = delete;
  ~SongAnalysis();

  float Progress() const { return progress; }  // 0 to 1
  bool IsDone();
  const CustomSongData& Heard() const { return heard; }  // valid once IsDone is true; length 0: not a sound file

 private:
  void Listen(const std::string& file, float mostSeconds);

  std::atomic<bool> isWanted = true;
  std::atomic<float> progress = 0;
  CustomSongData heard;
  std::future<void> listening;
};

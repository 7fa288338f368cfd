#pragma once

#include <atomic>
#include <future>
#include <string>

#include "songs/CustomSongData.h"

// Listens to a sound file in the background. A minute of music takes it a fraction of a second, on a phone longer.
//
//   SongAnalysis analysis(file);
//   co_await Until([&] { return analysis.IsDone(); });
//   for (const auto& onset : analysis.Heard().onsets) ...
//
// Whoever lets go of it breaks it off.
class SongAnalysis {
 public:
  explicit SongAnalysis(const std::string& file, float mostSeconds = 20 * 60);  // a longer one only gets its length
  SongAnalysis(const SongAnalysis&) = delete;
  ~SongAnalysis();

  float Progress() const { return progress; }  // 0 to 1
  bool IsDone();
  const CustomSongData& Heard() const { return heard; }  // once it is done; of a length of 0, if it is no sound

 private:
  void Listen(const std::string& file, float mostSeconds);

  std::atomic<bool> isWanted = true;
  std::atomic<float> progress = 0;
  CustomSongData heard;
  std::future<void> listening;
};

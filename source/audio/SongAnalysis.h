#pragma once

#include <atomic>
#include <functional>
#include <future>
#include <string>
#include <vector>

#include "songs/CustomSongData.h"

// Listens to a sound file in the background. It takes a second for a minute of music, on a phone a few.
//
//   SongAnalysis analysis(file);
//   co_await Until([&] { return analysis.IsDone(); });
//   for (const auto& onset : analysis.Heard().onsets) ...
//
// Whoever lets go of it breaks it off.
class SongAnalysis {
 public:
  struct Work {
    int rate = 0;       // moments a second
    int64_t count = 0;  // of moments
    // Adds so many moments, fewer at the end: two channels of 16 bits.
    std::function<void(std::vector<int16_t>& added, int64_t most)> read;
    float mostSeconds = 0;  // a longer one only gets its length
    std::atomic<bool> isWanted = true;
    std::atomic<float> progress = 0;  // 0 to 1
    CustomSongData heard;
  };

  explicit SongAnalysis(const std::string& file, float mostSeconds = 20 * 60);
  SongAnalysis(const SongAnalysis&) = delete;
  ~SongAnalysis();

  float Progress() const { return work.progress; }
  bool IsDone();
  const CustomSongData& Heard() const { return work.heard; }  // once it is done; of a length of 0, if it is no sound

 private:
  Work work;
  std::future<void> listening;
};

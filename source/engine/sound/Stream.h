#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class BackgroundTask;

// Reads a long sound for one voice: part by part on a background thread, a little ahead of what is heard.
class Stream {
 public:
  static constexpr double LENGTH = 0.25;  // length of each part, in seconds

  Stream(const std::string& file, int64_t position);  // `position`: the first sample frame to read

  // Returns the next part, or nothing at the end of the sound. If the part isn't ready yet, an urgent call waits for it, and
  // any other call returns nothing.
  std::vector<int16_t> Next(bool isUrgent);
  bool HasEnded() const { return hasEnded; }
  void SetLoops(bool loops);

 private:
  struct Ahead;
  void ReadAhead();

  std::shared_ptr<Ahead> ahead;
  std::shared_ptr<BackgroundTask> reading;
  bool hasEnded = false;
};

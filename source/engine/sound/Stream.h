#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

class BackgroundWork;

// A long sound for one playing of it: a helping thread reads it part by part, a little ahead of what is heard.
class Stream {
 public:
  static constexpr double LENGTH = 0.25;  // seconds in a part

  Stream(const std::string& file, int64_t place);  // from this moment on

  // The part that comes next. Nothing after the end, and while it is still being read: only an urgent one is waited for.
  std::vector<int16_t> Next(bool isUrgent);
  bool HasEnded() const { return hasEnded; }
  void SetLoops(bool loops);  // the beginning follows the end

 private:
  struct Ahead;
  void ReadAhead();

  std::shared_ptr<Ahead> ahead;
  std::shared_ptr<BackgroundWork> reading;
  bool hasEnded = false;
};

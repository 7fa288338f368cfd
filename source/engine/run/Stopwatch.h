#pragma once

#include <chrono>
#include <utility>

// How long the latest frame took. A machine that sleeps stops its steady clock, but not the date: a song that was on when
// the lid was closed is paused when it is opened.
class Stopwatch {
 public:
  using Clock = std::chrono::steady_clock;

  double Lap() {  // seconds since the one before
    const auto now = Clock::now();
    const auto date = std::chrono::system_clock::now();
    const std::chrono::duration<double> awake = now - std::exchange(begun, now), all = date - std::exchange(begunAt, date);
    return (all > awake + std::chrono::seconds(1) ? all : awake).count();  // less than a second: it was set right
  }
  Clock::time_point Begun() const { return begun; }  // this lap

 private:
  Clock::time_point begun = Clock::now();
  std::chrono::system_clock::time_point begunAt = std::chrono::system_clock::now();
};

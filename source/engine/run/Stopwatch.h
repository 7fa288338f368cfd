#pragma once

#include <chrono>
#include <utility>

// Measures how long each frame took, including the time that the machine slept. The steady clock stops during sleep, so it
// is compared with the system clock, which doesn't. That way the game notices a sleep and pauses a running song.
class Stopwatch {
 public:
  using Clock = std::chrono::steady_clock;

  double Lap() {  // seconds since the last call
    const auto now = Clock::now();
    const auto date = std::chrono::system_clock::now();
    const std::chrono::duration<double> awake = now - std::exchange(begun, now), all = date - std::exchange(begunAt, date);
    // The machine slept if the system clock has gained more than a second on the steady clock. A smaller difference only
    // means that the system clock was adjusted.
    return (all > awake + std::chrono::seconds(1) ? all : awake).count();
  }
  Clock::time_point LastLap() const { return begun; }

 private:
  Clock::time_point begun = Clock::now();
  std::chrono::system_clock::time_point begunAt = std::chrono::system_clock::now();
};

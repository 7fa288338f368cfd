#pragma once

#include <compare>
#include <cstdint>

// A local date and time, as the player's wall clock shows it.
struct Date {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  int DayOfWeek() const;    // Sunday is 0
  int64_t Seconds() const;  // seconds since 1 January of year 1, for computing the time between two dates
  static Date FromSeconds(int64_t seconds);
  friend auto operator<=>(const Date&, const Date&) = default;
};

// All the clocks of the game. The engine advances them once a frame. Tests advance them by hand instead of waiting.
struct Clock {
  double game = 0;      // seconds of game time since the program started; runs `scale` times as fast as real time
  double scene = 0;     // seconds of game time since the scene began
  double real = 0;      // seconds of real time since the program started, whatever `scale` is
  float delta = 0;      // length of this frame in seconds of game time; STEP while a fixed step runs
  float realDelta = 0;  // length of this frame in seconds of real time
  float scale = 1;
  uint64_t frame = 0;
  Date date;         // the current local time, or a made-up one until SetDateOfDevice() is called
  int64_t unix = 0;  // the current time, in seconds since 1970, UTC

  static constexpr float STEP = 0.02f;  // seconds of game time in a fixed step: 50 steps a second

  Clock() { SetDate({2026, 6, 20, 20, 0, 0}); }
  void SetDate(const Date& now);  // also sets `unix`, as if `now` were in UTC
  void SetDateOfDevice();
  // Advances all clocks by one frame, which lasted `seconds`. Game time counts no more than `longest` seconds of the frame.
  // After a freeze, the engine passes 1/3 second at most, so `real` falls behind the wall clock.
  void Advance(double seconds, double longest);

 private:
  double setAt = 0;                          // value of `real` when the date was last set
  int64_t dateWhenSet = 0, unixWhenSet = 0;  // values of date.Seconds() and `unix` when the date was last set
};

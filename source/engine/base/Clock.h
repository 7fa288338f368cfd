#pragma once

#include <compare>
#include <cstdint>

// A moment of the local calendar, as the player's wall clock shows it.
struct Date {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  int DayOfWeek() const;    // Sunday is 0
  int64_t Seconds() const;  // since 1 January of year 1; the difference of two dates is the time between them
  static Date FromSeconds(int64_t seconds);
  friend auto operator<=>(const Date&, const Date&) = default;
};

// All the clocks of the game. The engine's loop moves them; a test moves them by hand, so that nothing in a test sleeps.
struct Clock {
  double game = 0;      // seconds of play since the start; runs with `scale` and stands still at scale 0
  double scene = 0;     // the same since the scene began
  double real = 0;      // seconds since the program started, whatever the game does
  float delta = 0;      // how far `game` moved in this frame (in a fixed step: STEP)
  float realDelta = 0;  // how far `real` moved in this frame
  float scale = 1;
  uint64_t frame = 0;
  Date date;         // now, local; a summer evening until somebody says otherwise
  int64_t unix = 0;  // now, seconds since 1970 in UTC

  static constexpr float STEP = 0.02f;  // one fixed step: 50 a second of game time

  Clock() { SetDate({2026, 6, 20, 20, 0, 0}); }
  void SetDate(const Date& now);  // as if the player lived in UTC
  void SetDateOfDevice();
  // One frame on. Game time never moves further than `longest`, however long the machine was busy.
  void Move(double seconds, double longest);

 private:
  double setAt = 0;                          // what `real` was when somebody last said the date ...
  int64_t dateWhenSet = 0, unixWhenSet = 0;  // ... which was this then, in seconds
};

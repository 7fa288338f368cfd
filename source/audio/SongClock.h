#pragma once

// A smooth clock for everything that moves with the music. The reported position of a sound advances in steps. This clock
// runs evenly instead, and is gently corrected towards that position. The correction keeps notes and music together even
// after pauses, slow frames and jumps.
//
// All times are in seconds. `now` is real time, `heard` the position of the sound, `rate` its playback speed; 0: paused.
class SongClock {
 public:
  double Read(double now, double heard, double rate);  // returns the smooth song time; call it at once when `rate` changes
  void Set(double now, double newTime);                // call it after a seek

 private:
  double time = 0;
  double lastHeard = 0;
  double lastRead = 0;
  double lastRate = 0;  // playback speed since lastRead; 0: paused
  bool isMoved = true;  // true after a seek, until the sound plays again
};

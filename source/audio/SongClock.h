#pragma once

// The time that a song shows. The position of a sound advances in steps, and what moves with the music must not: this time
// runs on evenly and is drawn gently towards what is heard. It is never a sum of frame times, so neither a pause nor a slow
// frame nor a seek can part the notes from the music.
//
// All times are in seconds; `now` is real time, `rate` how fast the song plays, 0 while it stands still.
class SongClock {
 public:
  double Read(double now, double heard, double rate);  // as often as wanted, and once after each change of the rate
  void Set(double now, double newTime);                // the song has been moved

 private:
  double time = 0;
  double lastHeard = 0;
  double lastRead = 0;
  double lastRate = 0;  // since then
  bool isMoved = true;  // and has not been heard since
};

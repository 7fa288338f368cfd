#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/film/FilmDecoder.h"

// Decodes a film on its own thread, a few frames ahead of the time that was last requested. If that time jumps, the thread
// seeks. The game only waits for a frame in tests and scripted runs, so that these always show the same frames.
class FilmReader {
 public:
  explicit FilmReader(std::string file);
  ~FilmReader();

  enum class State { OPENING, OPEN, BROKEN };
  State GetState();
  const std::string& Problem() const { return problem; }  // why the state is BROKEN
  double Length() const { return length; }                // in seconds; only known while the state is OPEN
  double SecondsShown() const;  // how much of the film a browser has shown while it was loading the game; otherwise 0

  // Returns the film's frame at this time. If it isn't decoded yet, returns the nearest decoded one, or null.
  std::shared_ptr<const FilmFrame> FrameAt(double seconds);
  void WaitFor(double seconds);

 private:
  void Work();
  void ReadAhead(FilmDecoder& film);
  bool MustSeek() const;
  bool HasWantedFrame() const;

  const std::string file;
  std::string problem;
  double length = 0;
  std::atomic<bool> isWanted = true;

  mutable std::mutex mutex;
  std::condition_variable changed;
  State state = State::OPENING;
  std::deque<std::shared_ptr<const FilmFrame>> ahead;  // decoded frames; the first one is shown now
  double wanted = 0, seekTarget = 0;  // in seconds: the time last requested, and the target of the last seek
  bool isAtEnd = false;
  std::thread thread;
};

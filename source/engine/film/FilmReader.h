#pragma once

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/film/Film.h"

// Reads a film on a thread of its own, a few pictures ahead of the moment that was asked for last. When that leaps, the
// thread goes there. Nobody ever waits for it, save rehearsals, where every picture counts.
class FilmReader {
 public:
  explicit FilmReader(std::string file);
  ~FilmReader();

  enum class State { OPENING, OPEN, BROKEN };
  State GetState();
  const std::string& Problem() const { return problem; }  // of a broken one
  double Length() const { return length; }                // of an open one, in seconds

  // What is seen at this moment. While that isn't ready, an earlier picture, or nothing.
  std::shared_ptr<const FilmFrame> FrameAt(double seconds);
  void WaitFor(double seconds);

 private:
  void Work();
  void ReadAhead(Film& film);
  bool IsElsewhere() const;
  bool HasWanted() const;

  const std::string file;
  std::string problem;
  double length = 0;
  std::atomic<bool> isWanted = true;

  mutable std::mutex mutex;
  std::condition_variable changed;
  State state = State::OPENING;
  std::deque<std::shared_ptr<const FilmFrame>> ahead;  // the first one is seen now
  double wanted = 0, sought = 0;                       // the moment now, and that of the latest leap
  bool isAtEnd = false;
  std::thread thread;
};

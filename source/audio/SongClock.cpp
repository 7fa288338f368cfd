#include "audio/SongClock.h"

#include <algorithm>
#include <cmath>

static constexpr double HALF_LIFE = 0.05;             // seconds in which the clock corrects half of its error
static constexpr double LARGEST_DISTANCE = 1.0 / 30;  // seconds; larger errors are corrected at once

double SongClock::Read(double now, double heard, double rate) {
  const double elapsed = now - lastRead;
  const double before = time;
  time += elapsed * lastRate;
  if (isMoved || std::abs(time - heard) > LARGEST_DISTANCE * rate)
    time = heard;
  else
    time = heard + (time - heard) * std::exp2(-elapsed / HALF_LIFE);
  if (heard >= lastHeard && lastRate > 0) time = std::max(time, before);
  lastHeard = heard;
  lastRead = now;
  lastRate = rate;
  if (rate > 0) isMoved = false;
  return time;
}

void SongClock::Set(double now, double newTime) {
  time = lastHeard = newTime;
  lastRead = now;
  isMoved = true;
}

// Plays the real game by script, without a window. Usage: rehearse FILE...

#include <fmt/format.h>

#include <cstdlib>

#include "players/Rehearsal.h"
#include "scenes/OnLaunch.h"

int main(int count, char** files) {
  if (count < 2) return fmt::print(stderr, "usage: rehearse FILE...\n"), 2;
  setenv("LC_ALL", "C.UTF-8", 1);  // scripts look for the game's English texts
  Rehearsal::SetStart(OnLaunch);
  int failed = 0;
  for (int i = 1; i < count; ++i) {
    Rehearsal play(files[i]);
    const bool worked = play.Play();
    const Rehearsal::Cost cost = play.GetCost();
    fmt::print(
        "{} {}: {} frames, {:.2f} ms a frame (99 % under {:.2f}, busiest second {:.2f}), first picture {:.2f} s, {} MB\n",
        worked ? "ok    " : "FAILED", files[i], cost.frames, cost.median, cost.slow, cost.busiestSecond, cost.firstPicture,
        cost.peakMemory / 1024);
    failed += worked ? 0 : 1;
  }
  if (count > 2) fmt::print("{} passed, {} failed\n", count - 1 - failed, failed);
  return failed == 0 ? 0 : 1;
}

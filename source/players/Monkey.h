#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "players/Rehearsal.h"

// Plays like a hasty child: `monkey 60` does so for that many seconds. It taps, holds, drags and lays several fingers down,
// on buttons more often than elsewhere; it presses Escape, turns the screen, leaves the game and returns, and when it has
// closed the game it opens it again. Its machine is old: frames take seconds, the sound device goes away, and advertisements
// end in any way. All of it hangs on the seed, so what it finds can be found again: its latest deeds stand among the log's
// lines. Where nothing can be pressed for too long, or the back key would do several things at once, the play fails.
class Monkey {
 public:
  explicit Monkey(Rehearsal& play);
  void Play(double seconds);

 private:
  struct Habit {
    int share;  // of all that it does
    void (Monkey::*act)();
  };
  static const std::vector<Habit> HABITS;

  void Tap();
  void TapTwice();
  void TapHastily();
  void LayDownFingers();
  void LiftFingers();
  void Drag();
  void PressEscape();
  void LeaveAndReturn();
  void TurnScreen();
  void Stall();
  void LoseSound();
  void ChangeAds();
  void Look();

  void Reopen();
  void LookForWaysOut();
  glm::vec2 Somewhere();  // on the screen, most often where something can be pressed
  int64_t Press(glm::vec2 point);
  void Wait(float least, float most);  // seconds

  Rehearsal& play;
  std::string firstScene;
  std::vector<int64_t> fingers;  // that are down
  int64_t nextFinger = 20000;
  double lastWayOut = 0;  // when something could be pressed, on the game's own clock
};

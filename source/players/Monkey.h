#pragma once

#include <cstdint>
#include <glm/vec2.hpp>
#include <string>
#include <vector>

#include "players/Rehearsal.h"

// A random tester that plays like a hasty child: `monkey 60` runs it for 60 seconds. It taps, holds, drags and puts several
// fingers down, mostly on buttons. It presses Escape, turns the screen, leaves the game and returns, and reopens the game
// after closing it. It also makes frames take seconds, replaces the sound device, and changes how advertisements end.
// Everything depends on the seed, so a failure can be repeated; its last actions are in the log. The script fails if nothing
// can be pressed for too long, or if several controls would react to the back key.
class Monkey {
 public:
  explicit Monkey(Rehearsal& play);
  void Play(double seconds);

 private:
  struct Habit {
    int share;  // how often the monkey does this, relative to its other habits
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
  void CheckThatItIsNotStuck();
  glm::vec2 Somewhere();  // a random point on the screen, most often on a button
  int64_t Press(glm::vec2 point);
  void Wait(float least, float most);  // waits for a random time, in seconds

  Rehearsal& play;
  std::string firstScene;
  std::vector<int64_t> fingers;  // ids of the fingers on the screen
  int64_t nextFinger = 20000;
  double lastControlTime = 0;  // clock.real at the last moment when something could be pressed
};

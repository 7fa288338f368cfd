#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "engine/motion/Animator.h"
#include "stage/DoTrigger.h"

// Sets an animation trigger on all listed animators that have it. A trigger with "flash" in its name is not set if the
// player has switched flashes off.
class AnimationTrigger : public DoTrigger {
 public:
  std::vector<Ref<Animator>> animators;
  std::string triggerName;

  void OnStart() override;
  void Trigger() override;
  static void Describe(Type<AnimationTrigger>& type);
};

// An AnimationTrigger that fires on every beat. Its object must be listed in the stage's `listTick`.
class AnimationTick : public AnimationTrigger, public IBeatTickReceiver {
 public:
  void Tick(int) override { Trigger(); }
};

// Plays the start state of all listed animators, or of a random selection.
class AnimationClipTrigger : public DoTrigger {
 public:
  std::vector<Ref<Animator>> animations;
  int numAnimationRandom = 0;  // how many animators to play; below 1: all

  void Trigger() override;
  static void Describe(Type<AnimationClipTrigger>& type);
};

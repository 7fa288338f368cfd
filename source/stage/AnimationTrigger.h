#pragma once

#include <string>
#include <vector>

#include "audio/IBeatTickReceiver.h"
#include "engine/motion/Animator.h"
#include "stage/DoTrigger.h"

// Sets one trigger on all animators that have it. Those with "flash" in their name obey the player who wants no flashes.
class AnimationTrigger : public DoTrigger {
 public:
  std::vector<Ref<Animator>> animators;
  std::string triggerName;

  void OnStart() override;
  void Trigger() override;
  static void Describe(Type<AnimationTrigger>& type);
};

// The same on every beat of the clock that lists its object.
class AnimationTick : public AnimationTrigger, public IBeatTickReceiver {
 public:
  void Tick(int) override { Trigger(); }
};

// Starts animators from the beginning: all of them, or some by chance.
class AnimationClipTrigger : public DoTrigger {
 public:
  std::vector<Ref<Animator>> animations;
  int numAnimationRandom = 0;  // below 1: all

  void Trigger() override;
  static void Describe(Type<AnimationClipTrigger>& type);
};

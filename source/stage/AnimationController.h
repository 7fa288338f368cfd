#pragma once

#include <string>
#include <vector>

#include "engine/motion/Animator.h"

// Plays animation clips with the Animator of the same object. Triggers and animation events can call PlayAnimation and
// PlayRandomAnimation.
class AnimationController : public Component {
 public:
  std::vector<std::string> animationClips;  // the clips that PlayRandomAnimation picks from

  void PlayAnimation(std::string clip);
  void PlayRandomAnimation();

  static void Describe(Type<AnimationController>& type);
};

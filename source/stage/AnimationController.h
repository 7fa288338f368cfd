#pragma once

#include <string>
#include <vector>

#include "engine/motion/Animator.h"

// Lets something on a stage do one of its tricks when a trigger or a timed call says so. A clip is a state of the animation
// on the same object.
class AnimationController : public Component {
 public:
  std::vector<std::string> animationClips;  // chance picks among these

  void PlayAnimation(std::string clip);
  void PlayRandomAnimation();

  static void Describe(Type<AnimationController>& type);
};

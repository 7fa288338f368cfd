#pragma once

#include <string>

#include "engine/motion/Animator.h"

// Shows the health as a single frame of an animation: the last frame while the bar is full, the middle one while it is half
// full. The animation itself doesn't play.
class HealthBarAnimation : public Component {
 public:
  Ref<Animator> animator;
  std::string animationName;
  bool runWhenIncrease = true, runWhenDescrease = true;  // whether to react when the health rises, and when it falls
  bool isReverse = false;

  void OnUpdate() override;
  static void Describe(Type<HealthBarAnimation>& type);

 private:
  float lastValue = -1;  // the health that is shown, 0 to 1; -1: none yet
};

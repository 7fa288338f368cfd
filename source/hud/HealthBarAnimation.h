#pragma once

#include <string>

#include "engine/motion/Animator.h"

// Makes a pose of the health: an animation that stands at the part of its length that the health bar is full.
class HealthBarAnimation : public Component {
 public:
  Ref<Animator> animator;
  std::string animationName;
  bool runWhenIncrease = true, runWhenDescrease = true;  // which way it follows
  bool isReverse = false;

  void OnUpdate() override;
  static void Describe(Type<HealthBarAnimation>& type);

 private:
  float lastValue = -1;  // 0 to 1, once there is one
};

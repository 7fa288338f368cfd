#pragma once

#include "engine/scene/Component.h"

// Is shaken now and then, always after the same pause.
class ShakeRandom : public Component {
 public:
  float minTime = 3, maxTime = 6;  // the pause, in seconds: one between these
  float timeShake = 1;
  glm::vec3 strengthRotate{0, 0, 70};  // degrees

  void OnStart() override;
  static void Describe(Type<ShakeRandom>& type);
};

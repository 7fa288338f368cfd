#pragma once

#include "engine/scene/Component.h"

// Shakes its object again and again. The pause in between is picked at random when the scene starts.
class ShakeRandom : public Component {
 public:
  float minTime = 3, maxTime = 6;  // limits of the random pause, in seconds
  float timeShake = 1;
  glm::vec3 strengthRotate{0, 0, 70};  // degrees

  void OnStart() override;
  static void Describe(Type<ShakeRandom>& type);
};

#pragma once

#include "engine/scene/Component.h"

// Shakes its object again and again. The length of the pauses is picked at random once, when the component starts.
class ShakeRandom : public Component {
 public:
  float minTime = 3, maxTime = 6;  // limits of the random pause, in seconds
  float timeShake = 1;
  glm::vec3 strengthRotate{0, 0, 70};  // degrees

  void OnStart() override;
  static void Describe(Type<ShakeRandom>& type);
};

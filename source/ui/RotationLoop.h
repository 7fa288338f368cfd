#pragma once

#include "engine/scene/Component.h"

// Rotates its object for ever.
class RotationLoop : public Component {
 public:
  float timePerLoop = 10;  // seconds

  void OnStart() override;
  static void Describe(Type<RotationLoop>& type);
};
